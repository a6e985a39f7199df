namespace Zephra;

/// <summary>The player's name. Each service that shows it to others has a copy, and gets every change.</summary>
public static class UserNickNameManager
{
    const int MinLength = 3;

    /// <summary>How long to wait until a service has stored the name.</summary>
    const double TimeoutSeconds = 15;

    /// <summary>The name of players who haven't chosen one, followed by four digits.</summary>
    const string DefaultName = "Player";

    public enum Service { Team, Leaderboard, StarLeague, TeamDatabase, Race }

    internal static readonly Kept<string> keptName = new("PELLOR_TEMPLATE_TEMP_NAME", "");
    static readonly Kept<bool> hasChanged = new("HasEverChangedName");

    /// <summary>The number of times that the player has chosen a name, or accepted the default one.</summary>
    static readonly Kept<int> answers = new("HasAnsweredForName");

    /// <summary>The player's name and its copies: the player's last answer counts at all of their computers.</summary>
    internal static readonly Pursuit Name = new([hasChanged.Key, answers.Key], keptName.Key, QarthPlatform.Trovan.Trovan.userName.Key,
        FirebaseRanking.name.Key);

    /// <summary>
    /// The services that have a copy of the name, the most important one first. If the copies differ, the first one counts.
    /// </summary>
    static readonly SortedList<Service, NameService> services = [];

    /// <summary>Adds a service that stores the name. Each service is added once, at the start.</summary>
    public static void Add(Service who, NameService service) => services[who] = service;

    internal static void Clear() => services.Clear();

    // ---- Rules ----

    public const string InvalidErrorMessage = "Invalid name. Please enter another one.";
    public const string LengthErrorMessage = "At least three characters needed!";
    public const string LettersErrorMessage = "Only the letters A–Z and digits, please!";

    /// <summary>Says why a name couldn't be stored: there's no connection, or only a service has failed.</summary>
    public static string NotStoredMessage =>
        GlobalNetworkChecker.IsReachable ? "Please try again later." : "Please check your internet connection";

    public static bool IsValidNameLength(string name) => name.Length is >= MinLength and <= NameField.MaxLength;

    // ---- The name ----

    /// <summary>Returns the player's name. If they haven't chosen one, it's "Player" with a number.</summary>
    public static string GetExistingName()
    {
        string? stored = services.Values.Select(service => service.Get()).FirstOrDefault(name => !string.IsNullOrWhiteSpace(name));
        if (stored != null) return stored;
        if (keptName.Value == "") keptName.Value = $"{DefaultName}{Random.Shared.Next(10_000):D4}";
        return keptName.Value;
    }

    /// <summary>Whether the player hasn't chosen a name yet. Any name that contains "Player" counts as the default one.</summary>
    public static bool IsDefaultName() => GetExistingName().Contains(DefaultName);

    /// <summary>Whether the player has chosen a name, or accepted the default one.</summary>
    public static bool HasName() => !IsDefaultName() || answers.Value > 0;

    /// <summary>Whether the player has changed their name. They can do so only once.</summary>
    public static bool HasEverChangedName { get => hasChanged.Value; set => hasChanged.Value = value; }

    public static bool CanChangeName() => MayChangeNow && (IsDefaultName() || !HasEverChangedName);

    static bool MayChangeNow => services.Values.All(service => service.CanChange?.Invoke() != false);

    /// <summary>
    /// Asks the player for a name if they have none. Called before others see them. With `isOwnWanted`, as before a chat, the default name
    /// isn't enough. Returns false if no name is chosen.
    /// </summary>
    public static async Task<bool> AskForName(bool isOwnWanted = false)
    {
        if (!HasName() || isOwnWanted && IsDefaultName()) return await ShowNameInputPopupAsync(GetExistingName()) != null;
        SyncName().Forget();
        return true;
    }

    /// <summary>
    /// Asks the player for a name. Returns null if none is given. While a service forbids a change, the player isn't asked, and `name` is
    /// returned.
    /// </summary>
    public static Task<string?> ShowNameInputPopupAsync(string name) =>
        MayChangeNow ? NameInputPopup.Open(name) : Task.FromResult<string?>(name);

    // ---- Changes ----

    /// <summary>Sets the player's name. Returns false if the services can't store it now.</summary>
    public static async Task<bool> SetNameAsync(string name)
    {
        using var turn = ScreenLock.Lock(true);
        var asked = services.Keys.Where(who => services[who].IsRead?.Invoke() != false).ToArray();
        // The first service must store the name if others can see it there now. Otherwise it's enough if any service that shows it does.
        if (asked.Length > 0 && asked[0] == services.Keys[0]) asked = asked[..1];
        var heard = IsStoredByOne(asked, name);
        if (asked.Length > 0 && !(await heard.InTime(TimeoutSeconds) && await heard)) return false;
        keptName.Value = name;
        answers.Value++;
        // Services that can't be reached now get the name with the next SyncName.
        SendToOthers(name, asked).Forget();
        return true;
    }

    /// <summary>Sets a new name. The player can do so only once.</summary>
    public static async Task<bool> ChangeNameAsync(string name)
    {
        if (!await SetNameAsync(name)) return false;
        HasEverChangedName = true;
        return true;
    }

    /// <summary>Sends the name to all services that have another one or none.</summary>
    public static Task SyncName(Action? onDone = null) => SendToOthers(GetExistingName()).Then(onDone);

    // The next three methods send the name to a single service. They return false if it can't store the name now.
    public static Task<bool> ChangeTrovanName(string name) => services[Service.Team].Set(name);
    public static Task<bool> ChangeStarLeagueName(string name) => services[Service.StarLeague].Set(name);
    public static Task<bool> ChangeTeamRefName(string name) => services[Service.TeamDatabase].Set(name);

    /// <summary>Returns true as soon as one service has stored the name.</summary>
    static async Task<bool> IsStoredByOne(IEnumerable<Service> asked, string name)
    {
        // Task.WhenEach would answer by way of another thread, for which the clock of a test doesn't wait.
        Task<bool>[] sent = [.. asked.Select(who => Send(who, name))];
        await After.Until(() => sent.Any(IsStored) || sent.All(answer => answer.IsCompleted));
        return sent.Any(IsStored);

        static bool IsStored(Task<bool> answer) => answer is { IsCompletedSuccessfully: true, Result: true };
    }

    static Task SendToOthers(string name, params IEnumerable<Service> told) =>
        Task.WhenAll(services.Keys.Except(told).Where(who => services[who].Get() != name).Select(who => Send(who, name)));

    static async Task<bool> Send(Service who, string name)
    {
        bool isHeard = await services[who].Set(name);
        if (!isHeard) Debugger.Info($"{who} hasn't got the player's name");
        return isHeard;
    }
}
