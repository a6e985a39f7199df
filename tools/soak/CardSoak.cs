using System.Diagnostics;
using System.Numerics;
using QarthModule.Core;
using QarthModule.Lumio;
using Zephra.Backends;
using Zephra.Engine;

namespace Zephra.Tools;

/// <summary>
/// A player who taps anything in sight, types and presses Escape, all through the game, and meanwhile also plays at another computer. The
/// network comes and goes, the browser may not answer, and popups open by themselves. There must always be a way on, and a way back to the
/// lobby.
/// </summary>
sealed class CardSoak(int seed)
{
    const int Outings = 8, MaxOutingSteps = 15, StepsTold = 60;

    /// <summary>The game time in which some button must lead on.</summary>
    const double TimeoutSeconds = 25;

    /// <summary>The game time in which a close button must work.</summary>
    const double CloseTimeoutSeconds = 6;

    /// <summary>The game time in which the player must get back to the lobby.</summary>
    const double HomeTimeoutSeconds = 240;

    /// <summary>The game time for which the player looks at the screen before each tap, and again after it.</summary>
    const double LookSeconds = 1;

    /// <summary>The least real time that work on other threads gets. Game time passes much faster in these tests.</summary>
    const double MinRealSeconds = 5;

    const string Escape = nameof(Key.Escape), CloseButton = "btnClose";

    static readonly DateTime firstDay = new(2026, 10, 1, 12, 0, 0, DateTimeKind.Utc);

    /// <summary>A position beside all cards.</summary>
    static readonly Vector2 beside = new(0, -5);

    /// <summary>
    /// Whom the player claims to be in the browser when signing in: mostly the same person, sometimes somebody with another save. With "",
    /// the player cancels. The sign-in of "minjun" fails, and that of "tobi" never gets an answer.
    /// </summary>
    static readonly string[] people = ["marisol", "marisol", "marisol", "marisol", "yui", "layla", "", "minjun", "tobi"];

    static readonly string[] words = ["", "ab", "Marisol", "Kite7", "DELETE", "DELETE"];

    static readonly Fault[] troubles = [Fault.Slow, Fault.Silent, Fault.Failing, Fault.Cut, Fault.Lost];

    /// <summary>Buttons that open popups which need the services.</summary>
    static readonly string[] favourites =
    [
        "btnSetting", "btnSave", "btnGoogle", "btnFacebook", "btnConfirm", "btnSignOut", "btnChangeName", "btnDeleteAccount", "btnAgree",
        "btnDelete", "btnPlay",
    ];

    /// <summary>The buttons that lead back to the lobby, the most reliable ones first.</summary>
    static readonly string[] waysHome = ["btnHome", "btnYes", CloseButton, "btnBack", "btnPause", "btnOk", "curtain"];

    /// <summary>Popups that open by themselves at any time.</summary>
    static readonly (string Name, Func<Task> Open)[] intruders =
    [
        ("SESSION EXPIRED", SessionExpiredHelper.Show), ("Account Deleted", AccountRemover.ShowAccountDeletedAlert),
        ("STAR QUEST", StarQuestTutorialPopup.Open), ("SORRY!", LostAccount.Tell),
    ];

    readonly Random random = new(seed);
    readonly List<string> history = [];
    readonly Dictionary<string, int> taps = [];

    /// <summary>Whether the player uses Escape. Others only use the mouse.</summary>
    readonly bool knowsEscape = seed % 2 == 0;

    readonly SoakPlayer player = new() { Level = new Random(seed).Next(5, 122), SignsIn = false };
    DateTime now = firstDay.AddDays(new Random(seed).Next(120));
    string? fault;

    Stage Stage => player.Stage;
    Backend Services => player.Computers.Services;

    /// <summary>Returns a description of the first fault and of the steps before it, or null if there was no fault.</summary>
    public string? Run()
    {
        using var _ = player;
        Start();
        for (int outing = 0; outing < Outings && fault == null; outing++)
        {
            for (int steps = random.Next(1, MaxOutingSteps + 1); steps > 0 && fault == null; steps--)
            {
                Meanwhile();
                GoOn(Choose);
            }
            GoHome();
        }
        return fault == null ? null : $"{fault} after {string.Join(", ", history.TakeLast(StepsTold))}";
    }

    void Start()
    {
        history.Add("[starts]");
        player.Start(1, now = now.AddHours(random.Next(1, 30)));
    }

    // ---- What the player sees ----

    static string? Screen => PopupManager.CurrentPopup?.GetName() ?? PageManager.CurrentPage?.GetName();

    /// <summary>A description of what the player sees. Countdowns and animations don't change it.</summary>
    static string View => string.Join('|', [Screen, $"{PopupManager.ShowCount}", .. Ways.Select(way => way.Name).Distinct(),
        .. (PopupManager.CurrentPopup as Component)?.Owner.All<Label>()
            .Select(label => string.Concat(label.Text.Where(char.IsLetter))) ?? []]);

    /// <summary>All objects that a tap would reach.</summary>
    static IEnumerable<SceneObject> Ways => World.All<ITappable>().OfType<Component>()
        .Where(way => way is { IsOn: true } and not Control { Interactable: false }).Select(way => way.Owner)
        .Where(way => Pointer.ObjectAt(PlaceOf(way))?.IsPartOf(way) == true);

    static Vector2 PlaceOf(SceneObject way) => way.Get<CurtainTap>() == null ? way.WorldCenter : beside;

    // ---- What the player does ----

    /// <summary>Tries one button after the other until one leads on. It's a fault if none does within the time limit.</summary>
    void GoOn(Func<string[], string> choose)
    {
        var (start, reallyStart) = (Clock.SinceStart, Stopwatch.GetTimestamp());
        HashSet<string> tried = [];
        while (!App.IsQuitting)
        {
            if (random.Next(3) > 0) Stage.Seconds(LookSeconds); // otherwise the player taps too fast to read
            string[] all = [.. Ways.Select(way => way.Name).Distinct(), .. knowsEscape ? [Escape] : (string[])[]];
            string[] left = [.. all.Except(tried)];
            if (left.Length > 0)
            {
                string way = choose(left);
                tried.Add(way);
                if (LeadsOn(way) || fault != null) return;
            }
            else if (Clock.SinceStart - start < TimeoutSeconds || Stopwatch.GetElapsedTime(reallyStart).TotalSeconds < MinRealSeconds)
            {
                tried.Clear();
                Stage.Seconds(LookSeconds);
                Thread.Sleep(1);
            }
            else
            {
                fault = $"nothing leads on from {Screen}, where there is {string.Join(", ", all)}";
                return;
            }
        }
        Start(); // the player has closed the game, and comes back some hours later
    }

    /// <summary>Chooses a button at random, mostly a favourite or one that was seldom tried before.</summary>
    string Choose(string[] ways) =>
        ways.MaxBy(way => random.NextDouble() / (favourites.Contains(way) ? 1 : 1 + taps.GetValueOrDefault(way)))!;

    string ChooseWayHome(string[] ways) =>
        Array.Find(waysHome, ways.Contains) is { } way && random.Next(5) > 0 ? way : ways[random.Next(ways.Length)];

    /// <summary>
    /// Uses a button or Escape, and returns whether the screen has changed. A close button that does nothing is a fault by itself.
    /// </summary>
    bool LeadsOn(string way)
    {
        string step = $"{Screen}.{way}";
        if (!history.TakeLast(2).Contains(step)) history.Add(step);
        taps[way] = taps.GetValueOrDefault(way) + 1;
        string view = View;
        for (double start = Clock.SinceStart; Clock.SinceStart - start < CloseTimeoutSeconds;)
        {
            Use(way);
            for (double looked = 0; looked < LookSeconds; looked += LookSeconds / 4)
            {
                Stage.Seconds(LookSeconds / 4);
                if (View != view) return true;
            }
            if (way != CloseButton) return false;
        }
        fault = $"the X does nothing at {Screen}";
        return false;
    }

    void Use(string name)
    {
        SceneObject[] ways = [.. Ways.Where(way => way.Name == name)];
        if (name == Escape) Stage.Press(Key.Escape);
        else if (ways.Length > 0)
        {
            var way = ways[random.Next(ways.Length)];
            Stage.Tap(PlaceOf(way));
            if (way.Get<InputField>() != null) Stage.Type(words[random.Next(words.Length)]);
        }
    }

    static bool IsHome => PageManager.CurrentPage is MainPage && !PageManager.IsChanging && PopupManager.CurrentPopup == null
        && !PopupManager.IsChanging && !ScreenLock.IsLock;

    void GoHome()
    {
        history.Add("[goes home]");
        double start = Clock.SinceStart;
        while (fault == null && !IsHome)
        {
            if (Clock.SinceStart - start > HomeTimeoutSeconds) fault = $"there's no way home from {Screen}";
            else GoOn(ChooseWayHome);
        }
    }

    // ---- What happens meanwhile ----

    void Meanwhile()
    {
        switch (random.Next(16))
        {
            case 0 or 1 or 2:
                history.Add("[all is well]");
                Services.Faults.Mend();
                break;
            case 3 or 4:
                var trouble = troubles[random.Next(troubles.Length)];
                string[] services = [.. Services.Names];
                string where = random.Next(2) == 0 ? "" : services[random.Next(services.Length)]; // all services, or a single one
                history.Add($"[{trouble} {where}]");
                Services.Faults.SlowSeconds = 2;
                Services.Faults[where] = trouble;
                break;
            case 5:
                player.Computers.Person = people[random.Next(people.Length)];
                history.Add($"[is \"{player.Computers.Person}\"]");
                break;
            case 6 or 7 when KaironHelper.UserId is { } user:
                PlayElsewhere(user, random.Next(5, 121));
                break;
            case 8 when random.Next(3) == 0:
                Intrude(intruders[random.Next(intruders.Length)], random.Next(3)).Forget();
                break;
            case 9 or 10 or 11 when Screen == nameof(PlayPage) && !PageManager.IsChanging:
                bool isClear = random.Next(2) == 0;
                history.Add(isClear ? "[wins]" : "[loses]");
                ((PlayPage)PageManager.CurrentPage!).OnGameResult(isClear, random.Next(1, 4));
                break;
        }
    }

    async Task Intrude((string Name, Func<Task> Open) intruder, double delay)
    {
        await After.Seconds(delay);
        history.Add($"[{intruder.Name}]");
        await intruder.Open();
    }

    void PlayElsewhere(string user, int level)
    {
        history.Add($"[plays to {level} elsewhere]");
        Dictionary<string, string> records = new()
        {
            ["gamedata"] = Json.Compact.Write(new UserGameData { lastLevelIndex = level - 1,
                starCounts = [.. Enumerable.Repeat(2, level - 1)] }),
            ["walletdata"] = $"""["coin", {level * 100}]""",
        };
        Services.InTurn(() => Services.Get<Sync>().Put(user, "elsewhere", records, DateTime.UtcNow));
    }
}
