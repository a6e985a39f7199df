namespace Zephra;

/// <summary>The player's one name. Each service that shows it to others has a copy, and gets every change.</summary>
public static class UserNickNameManager
{
    const int MinLength = 3;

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
        await SyncName();
        return true;
    }

    /// <summary>Answers with the new name, or at once with this one while others have to find him under it.</summary>
    public static Task<string?> ShowNameInputPopupAsync(string name) => IsFree ? NameInputPopup.Open(name) : Task.FromResult<string?>(name);

    // ---- Changes ----

    /// <summary>The first name. False where it couldn't be stored, and then nothing has changed.</summary>
    public static async Task<bool> SetNameAsync(string name)
    {
        using var turn = ScreenLock.Lock(true);
        // The first keeper decides. Those that can't be reached now get the name with the next SyncName.
        if (keepers.Count > 0 && !await keepers.Values[0].Set(name)) return false;
        keptName.Value = name;
        hasAnswered.Value = true;
        await TellOthers(name);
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

    static async Task TellOthers(string name)
    {
        int player = PlayerState.Version;
        foreach (var (who, keeper) in keepers)
        {
            if (player != PlayerState.Version) return; // another player is here now, and it isn't his name
            if (keeper.Get() != name && !await keeper.Set(name)) Debugger.Info($"{who} hasn't got the player's name");
        }
    }
}
