namespace Zephra;

/// <summary>What the game's makers allow this player: a bit for each thing.</summary>
public static partial class Profile
{
    public const int DeveloperBit = 1 << 27;

    internal const int LogLocalBit = 1 << 29, EchoInputBit = 1 << 23, BigMouthBit = 1 << 22;

    /// <summary>Nothing special, and the usual number of advertisements.</summary>
    internal const int UsualUserLv = 1 << 10;

    static readonly Kept<int> keptUserLv = new("Profile.userLv", UsualUserLv) { StaysHere = true };

    static int givenUserLv = UsualUserLv;

    public static event Action? OnCompleteSetUserLv;

    public static int UserLv => givenUserLv | OwnUserLv;

    /// <summary>What a developer allows himself when he starts the program; the makers can't take it from him.</summary>
    public static int OwnUserLv
    {
        get;
        set
        {
            field = value;
            Apply();
        }
    }

    /// <summary>Whether this player is a developer.</summary>
    public static bool IsEnableCheat => Has(DeveloperBit);

    /// <summary>The log on this machine has every line.</summary>
    public static bool IsLogLocal => Has(LogLocalBit);

    /// <summary>The log tells what the pointer does.</summary>
    public static bool IsEchoInput => Has(EchoInputBit);

    /// <summary>Somebody whom many listen to: he sees no advertisements.</summary>
    public static bool IsBigMouth => Has(BigMouthBit);

    // What other programs of the makers know of a player, too.

    public static bool IsSuperUser => Has(1 << 30);
    public static bool IsLogRemote => Has(1 << 28);
    public static bool IsAdTest => Has(1 << 26);
    public static bool IsDummyAD => Has(1 << 24);
    public static bool IsIapWhale => Has(1 << 14);

    /// <summary>Of advertisements: 1 is the usual.</summary>
    public static float AdFrequency => GetFloat4Bit(UserLv >> 8 & 15);

    public static float GetFloat4Bit(int iv) => iv * 0.25f;

    /// <summary>Stays until the makers say something else. Zero and less mean nothing and are taken for the usual.</summary>
    public static void SetUserLv(int lv)
    {
        if (lv < 1) Debugger.Error($"Profile.SetUserLv out of range set to default : {lv}");
        givenUserLv = lv < 1 ? UsualUserLv : lv;
        keptUserLv.Value = givenUserLv;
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
