using Zephra.Backends;

namespace Zephra.Tools;

/// <summary>
/// Simulates a player's evening at two computers, on both of which the game stays open. He plays whatever there is, and changes between
/// them in the middle of anything. Services fail for a while, and now and then somebody else signs in. In the end he starts the game on a
/// third computer. He mustn't lose anything except by his own choice, nor be asked twice, and PLAY must always lead on.
/// </summary>
public sealed class EveningSoak(int seed, int changes) : IDisposable
{
    const string Player = "marisol", Guest = "yui";

    /// <summary>The guest's level when she signs in for the first time.</summary>
    const int GuestLevel = 112;

    /// <summary>The level of a player who has cleared all others. Only he plays for the golden cup.</summary>
    const int LastLevel = 121;

    /// <summary>How long slow services take, in real seconds. In the game, several seconds pass meanwhile.</summary>
    const double SlowSeconds = 0.1;

    /// <summary>
    /// Seconds without input after which a game knows that its player was away. If he's back sooner, it doesn't look for another save
    /// before its next upload.
    /// </summary>
    const int ShortestAbsence = 20;

    /// <summary>Seconds after which everything must be saved, however long the services have failed.</summary>
    const int LongestPause = 400;

    /// <summary>
    /// A Saturday with a weekend adventure, and a Tuesday with a star league. Both have a holiday, a race and, from then on, a medal rush.
    /// </summary>
    static readonly DateTime[] evenings =
        [new(2026, 12, 19, 19, 30, 0, DateTimeKind.Local), new(2026, 12, 22, 19, 30, 0, DateTimeKind.Local)];

    static readonly Fault[] troubles = [Fault.Slow, Fault.Silent, Fault.Failing, Fault.Cut, Fault.Lost];

    static readonly string[] levels = ["level", "level", "weekend's level", "holiday's level", "cup's round", "endless round"],
        places = ["race", "star league", "mission", "season pass", "team", "starter kit", "bundle", "settings"];

    readonly Random dice = new(seed);
    readonly DateTime evening = evenings[seed % evenings.Length].ToUniversalTime();
    readonly string folder = Directory.CreateTempSubdirectory("zephra-evening").FullName;
    readonly List<string> history = [], faults = [];
    readonly List<OpenGame> games = [];

    /// <summary>What each person has on the services.</summary>
    readonly Dictionary<string, Dictionary<string, int>> saved = [];

    Backend services = null!;
    OpenGame here = null!;
    string person = Player;
    int questions;
    bool isTrouble, isSlow;

    /// <summary>What the player has in the game at which he sits.</summary>
    Dictionary<string, int> has = [];

    /// <summary>Returns a line for each fault, and one for what came before. Ends at the first fault.</summary>
    public IReadOnlyList<string> Run()
    {
        services = Task.Run(() => Backend.Start(Path.Combine(folder, "services"), port: 0)).Result;
        services.Faults.SlowSeconds = SlowSeconds;
        services.Clock.Set(evening);
        try
        {
            int level = dice.Next(4) == 0 ? LastLevel : dice.Next(45, 80);
            for (int i = 0; i < 2; i++) BeginAnotherGame(level);
            for (int i = 0; i < changes && faults.Count == 0; i++) ChangeComputers();
            if (faults.Count == 0) GoOnAtThirdComputer(level);
        }
        catch (Exception e) when (e is TimeoutException or InvalidOperationException)
        {
            faults.Add(e.Message);
        }
        foreach (var game in games) game.Dispose();
        services.End();
        return faults.Count == 0 ? [] : [.. faults, $"after {string.Join(", ", history)}"];
    }

    void BeginAnotherGame(int level)
    {
        here = new(new(Path.Combine(folder, $"{games.Count}"), services.Address, evening, level));
        games.Add(here);
        saved[Player] = has = here.Do("sign in", $"{Player} {saved.GetValueOrDefault(Player)?["levels"] ?? level}").Has;
    }

    // ---- What the player does ----

    void ChangeComputers()
    {
        Leave();
        if (Chance(3)) BeginTrouble();
        Do("sit down", saved[Player]["levels"]);
        for (int deeds = dice.Next(4); deeds > 0 && faults.Count == 0; deeds--)
        {
            if (Chance(5)) BeginTrouble();
            Do("clear", Any(levels));
            if (Chance(2)) Do("go", Any(places));
            if (Chance(3)) EndTrouble();
        }
        BeSaved();
        if (questions == 0) Compare(saved[Player], has);
        else if (questions > 1) faults.Add($"{questions} questions");
        if (Chance(8)) LetGuestPlay();
    }

    /// <summary>The player leaves the game as it is, perhaps in the middle of a level, and goes to the other computer.</summary>
    void Leave()
    {
        if (Chance(5)) BeginTrouble();
        switch (dice.Next(3))
        {
            case 0: Do("begin", Any(levels)); break;
            case 1: Do("go", Any(places)); break;
        }
        var left = here.Do("wait", dice.Next(ShortestAbsence, 300));
        if (EndTrouble()) left = here.Do("wait", LongestPause);
        if (left.IsSaved) saved[Player] = left.Has; // otherwise he has left before it was clear which save goes on
        questions = 0;
        here = games.Single(game => game != here);
        has = here.Do("wait", left.Seconds - here.Do("look").Seconds).Has;
        services.Clock.Set(evening.AddSeconds(left.Seconds));
        history.Add($"goes to the other computer after {left.Seconds:0} s");
    }

    /// <summary>Somebody else signs in at this computer, plays a level, and gives it back.</summary>
    void LetGuestPlay()
    {
        foreach (string next in (string[])[Guest, Player])
        {
            saved[person] = has;
            person = next;
            saved[next] = has = saved.GetValueOrDefault(next) ?? new() { ["levels"] = GuestLevel };
            Do("sign in", $"{next} {has["levels"]}");
            if (next == Guest) Do("clear", "level");
            BeSaved();
        }
    }

    void GoOnAtThirdComputer(int level)
    {
        here.Do("wait", LongestPause); // the last changes may still have to be sent
        var all = saved[Player] = Do("ask").Has;
        BeginAnotherGame(level);
        BeSaved();
        Compare(all, Do("ask").Has);
    }

    /// <summary>Stays until the services work again, and have the player's save.</summary>
    void BeSaved()
    {
        EndTrouble();
        for (int looks = 1; !Do("rest", 10).IsSaved; looks++)
        {
            if (looks > LongestPause / 10) throw new TimeoutException("Nothing is saved any more");
            if (looks % 10 == 0) Do("go", "settings"); // a tutorial may wait for his next shot, and the question for the tutorial's end
        }
    }

    /// <summary>
    /// Lets the player do something at this computer. He may only lose what he gives up himself when he's asked which save goes on.
    /// </summary>
    Standing Do(string deed, object? how = null)
    {
        history.Add($"{deed} {how}".Trim());
        var now = here.Do(deed, how);
        foreach (var choice in now.Choices)
        {
            history.Add(choice.IsThisDevice ? "keeps this game" : "takes the other game");
            if (!Standing.Lost(choice.Had, saved[person]).Concat(Standing.Lost(saved[person], choice.Had)).Any())
                faults.Add("asked about two equal games");
            has = choice.IsThisDevice ? choice.Had : saved[person];
            questions++;
        }
        Compare(has, now.Has);
        has = now.Has;
        return now;
    }

    void Compare(Dictionary<string, int> had, Dictionary<string, int> has) => faults.AddRange(Standing.Lost(had, has));

    bool Chance(int of) => dice.Next(of) == 0;
    string Any(string[] things) => things[dice.Next(things.Length)];

    // ---- What the services do ----

    /// <summary>One service begins to fail, or all.</summary>
    void BeginTrouble()
    {
        string service = Chance(2) ? "" : Any([.. services.Names]);
        var fault = troubles[dice.Next(troubles.Length)];
        history.Add($"[{(service == "" ? "all services" : service)}: {fault}]");
        services.Faults[service] = fault;
        isTrouble = true;
        SetSlow(isSlow || fault is Fault.Slow or Fault.Silent);
    }

    /// <summary>Returns whether there was any trouble.</summary>
    bool EndTrouble()
    {
        if (!isTrouble) return false;
        history.Add("[all is well]");
        services.Faults.Mend();
        isTrouble = false;
        SetSlow(false);
        return true;
    }

    void SetSlow(bool value)
    {
        isSlow = value;
        foreach (var game in games) game.Do("slow", value);
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);
}
