namespace Zephra;

/// <summary>The player's rights, which the studio sets: a bit for each.</summary>
public static partial class Profile
{
    public const int DeveloperBit = 1 << 27;

    internal const int LogLocalBit = 1 << 29, EchoInputBit = 1 << 23, BigMouthBit = 1 << 22;

    /// <summary>The rights of usual players: no special rights, and the usual number of ads.</summary>
    internal const int UsualUserLv = 1 << 10;

    static readonly Kept<int> keptUserLv = new("Profile.userLv", UsualUserLv) { StaysHere = true };

    static readonly PerRun<int> givenUserLv = new(() => UsualUserLv), ownUserLv = new();

    public static event Action? OnCompleteSetUserLv;

    public static int UserLv => givenUserLv.Value | OwnUserLv;

    /// <summary>
    /// The rights that a developer has chosen: at the program's start, by a link or on the cheat pad. Rights that the studio sends are
    /// added to them.
    /// </summary>
    public static int OwnUserLv
    {
        get => ownUserLv.Value;
        set
        {
            ownUserLv.Value = value;
            Apply();
        }
    }

    /// <summary>Whether this player is a developer.</summary>
    public static bool IsEnableCheat => Has(DeveloperBit);

    /// <summary>Whether log entries of every severity are written to the log on this computer.</summary>
    public static bool IsLogLocal => Has(LogLocalBit);

    /// <summary>Whether presses of the pointer are logged.</summary>
    public static bool IsEchoInput => Has(EchoInputBit);

    /// <summary>Whether the player is an influencer, who sees no ads.</summary>
    public static bool IsBigMouth => Has(BigMouthBit);

    // Rights that change nothing in this game yet.

    public static bool IsSuperUser => Has(1 << 30);
    public static bool IsLogRemote => Has(1 << 28);
    public static bool IsAdTest => Has(1 << 26);
    public static bool IsDummyAD => Has(1 << 24);
    public static bool IsIapWhale => Has(1 << 14);

    /// <summary>The frequency of ads, as a factor of the usual one.</summary>
    public static float AdFrequency => GetFloat4Bit(UserLv >> 8 & 15);

    public static float GetFloat4Bit(int iv) => iv * 0.25f;

    /// <summary>Sets and stores the rights that the studio has sent. Zero and less mean the usual rights.</summary>
    public static void SetUserLv(int lv)
    {
        if (lv < 1) Debugger.Error($"Profile.SetUserLv out of range set to default : {lv}");
        givenUserLv.Value = keptUserLv.Value = lv < 1 ? UsualUserLv : lv;
        Apply();
    }

    static void Apply()
    {
        Debugger.EnableLocalLog = IsLogLocal;
        Debugger.Verbose($"Profile.SetUserLv: {UserLv}  {ToString()}");
        OnCompleteSetUserLv.Call();
    }

    public static new string ToString() =>
        $"SU({IsSuperUser}) LL({IsLogLocal}) LR({IsLogRemote}) EC({IsEnableCheat}) AT({IsAdTest}) DA({IsDummyAD}) "
        + $"EI({IsEchoInput}) IW({IsIapWhale}) FQ({AdFrequency})";

    static bool Has(int bit) => (UserLv & bit) != 0;
}
