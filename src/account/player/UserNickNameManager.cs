namespace Zephra;

/// <summary>The player's one name. Each service that shows it to others has a copy, and gets every change.</summary>
public static class UserNickNameManager
{
    const int MinLength = 3;

    /// <summary>In seconds: for somebody to hear the name.</summary>
    const double Patience = 15;

    internal static readonly Kept<string> keptName = new("PELLOR_TEMPLATE_TEMP_NAME", "");
    static readonly Kept<bool> hasChanged = new("HasEverChangedName"), hasAnswered = new("HasAnsweredForName");

    /// <summary>What a player is called who hasn't chosen a name, with four digits.</summary>
    const string DefaultName = "Player";

    /// <summary>In this order: where names differ, the first keeper's counts.</summary>
    static readonly SortedList<Keeper, NameKeeper> keepers = [];

    public enum Keeper { Team, Leaderboard, StarLeague, TeamDatabase, Race }

    /// <summary>Once, when the game starts.</summary>
    public static void Add(Keeper who, NameKeeper keeper) => keepers[who] = keeper;

    internal static void Clear() => keepers.Clear();

    // ---- Rules ----

    public const string InvalidErrorMessage = "Invalid name. Please enter another one.";
    public const string LengthErrorMessage = "At least three characters needed!";
    public const string LettersErrorMessage = "Only the letters A–Z and digits, please!";

    public static bool IsValidNameLength(string name) => name.Length is >= MinLength and <= NameField.MaxLength;

    // ---- The name ----

    /// <summary>Never empty: a player who hasn't chosen a name is called Player with a number.</summary>
    public static string GetExistingName()
    {
        if (keepers.Values.Select(keeper => keeper.Get()).FirstOrDefault(name => !string.IsNullOrWhiteSpace(name)) is { } kept) return kept;
        if (keptName.Value == "") keptName.Value = $"{DefaultName}{Random.Shared.Next(10_000):D4}";
        return keptName.Value;
    }

    /// <summary>The player hasn't chosen a name yet.</summary>
    public static bool IsDefaultName() => GetExistingName().Contains(DefaultName);

    /// <summary>He has chosen one, or kept the one that he was offered.</summary>
    public static bool HasName() => !IsDefaultName() || hasAnswered.Value;

    /// <summary>Once the player has changed his name he has to live with it.</summary>
    public static bool HasEverChangedName { get => hasChanged.Value; set => hasChanged.Value = value; }

    public static bool CanChangeName() => IsFree && (IsDefaultName() || !HasEverChangedName);

    static bool IsFree => keepers.Values.All(keeper => keeper.CanChange?.Invoke() != false);

    /// <summary>
    /// Called before the player meets others: asks for a name where he has none, and where he talks to them also as long as it's Player
    /// with a number. False where he'd rather not say.
    /// </summary>
    public static async Task<bool> AskForName(bool isOwnWanted = false)
    {
        if (!HasName() || isOwnWanted && IsDefaultName()) return await ShowNameInputPopupAsync(GetExistingName()) != null;
        await SyncName().InTime(Patience);
        return true;
    }

    /// <summary>Answers with the new name, or at once with this one while others have to find him under it.</summary>
    public static Task<string?> ShowNameInputPopupAsync(string name) => IsFree ? NameInputPopup.Open(name) : Task.FromResult<string?>(name);

    // ---- Changes ----

    /// <summary>The first name. False where nobody could be told of it, and then nothing has changed.</summary>
    public static async Task<bool> SetNameAsync(string name)
    {
        using var turn = ScreenLock.Lock(true);
        var asked = keepers.Keys.Where(static who => keepers[who].IsRead?.Invoke() != false).ToArray();
        // Where others read the name that counts, its keeper decides. Else it's enough that one of them all hears it.
        if (asked.Length > 0 && asked[0] == keepers.Keys[0]) asked = asked[..1];
        var heard = IsHeard(asked, name);
        if (asked.Length > 0 && !(await heard.InTime(Patience) && await heard)) return false;
        keptName.Value = name;
        hasAnswered.Value = true;
        // Those that can't be reached now get the name with the next SyncName.
        TellOthers(name, asked).Forget();
        return true;
    }

    /// <summary>A player can change his name only once.</summary>
    public static async Task<bool> ChangeNameAsync(string name)
    {
        if (!await SetNameAsync(name)) return false;
        HasEverChangedName = true;
        return true;
    }

    /// <summary>Brings the name to the services that have another one or none.</summary>
    public static Task SyncName(Action? onDone = null) => TellOthers(GetExistingName()).Then(onDone);

    // For one service alone. False where it can't store the name now.
    public static Task<bool> ChangeTrovanName(string name) => keepers[Keeper.Team].Set(name);
    public static Task<bool> ChangeStarLeagueName(string name) => keepers[Keeper.StarLeague].Set(name);
    public static Task<bool> ChangeTeamRefName(string name) => keepers[Keeper.TeamDatabase].Set(name);

    /// <summary>As soon as the first of them has heard it.</summary>
    static async Task<bool> IsHeard(IEnumerable<Keeper> asked, string name)
    {
        await foreach (var answer in Task.WhenEach(asked.Select(who => Tell(who, name))))
            if (await answer) return true;
        return false;
    }

    static Task TellOthers(string name, params IEnumerable<Keeper> told) =>
        Task.WhenAll(keepers.Keys.Except(told).Where(who => keepers[who].Get() != name).Select(who => Tell(who, name)));

    static async Task<bool> Tell(Keeper who, string name)
    {
        bool isHeard = await keepers[who].Set(name);
        if (!isHeard) Debugger.Info($"{who} hasn't got the player's name");
        return isHeard;
    }
}
