using System.Numerics;
using QarthModule.Core;
using QarthModule.Lumio;
using Zephra.Engine;

namespace Zephra.Tools;

/// <summary>
/// Simulates an impatient player in the whole game. The player looks at something, clicks it once on purpose, and then clicks again and
/// again at nearly the same place until they see that the screen has changed. The later clicks mustn't cost anything, and the first one
/// must be answered at once. Enter and Escape are pressed in the same way.
/// </summary>
sealed class ClickSoak(int seed, int deeds)
{
    /// <summary>The shortest and the longest time that the player needs to notice a change of the screen.</summary>
    const double MinNoticeSeconds = 0.45, MaxNoticeSeconds = 0.6;

    /// <summary>
    /// The longest pause within a double click. After a longer pause, the player clicks again because nothing seems to happen.
    /// </summary>
    const double DoubleClickSeconds = 0.4;

    /// <summary>The longest series of clicks at one place if nothing changes.</summary>
    const double MaxSeriesSeconds = 2;

    /// <summary>The largest distance by which the hand trembles from one click to the next, in world units.</summary>
    const float Tremor = 0.1f;

    /// <summary>The distance by which the player sometimes misses a button, in world units.</summary>
    const float Miss = 0.45f;

    /// <summary>The longest time for which a popup only shows something and can't be used.</summary>
    const double MaxShowSeconds = 6;

    /// <summary>The number of times that the player finds nothing to click before pressing Escape.</summary>
    const int MaxIdleLooks = 8;

    static readonly DateTime begin = new(2026, 11, 1, 12, 0, 0, DateTimeKind.Utc);
    static readonly (int Width, int Height)[] windows = [(1080, 1920), (1920, 1080), (540, 960), (1280, 800)];

    readonly Random random = new(seed);
    readonly List<string> faults = [];
    readonly Dictionary<string, int> known = [];

    /// <summary>The names of the objects that were clicked in this series, each with the pause before the click.</summary>
    readonly List<string> series = [];

    SoakPlayer player = null!;
    Belongings belongings = null!;

    /// <summary>The name of the object that last answered a click that wasn't on purpose. Null after a click on purpose.</summary>
    string? stray;

    int idle;

    /// <summary>What the player saw in the last frame: all buttons, and whether they cost something.</summary>
    HashSet<(Button, bool)> view = [];

    /// <summary>What the game did in the last frame while the player could only watch. Null if the player could act.</summary>
    string? work;

    /// <summary>When the player sees the latest change of the screen. Earlier clicks are still meant for what was there before.</summary>
    double seesAt;

    public int Meant { get; private set; }
    public int Unmeant { get; private set; }

    static GameManager Game => GameManager.Instance;

    /// <summary>Whether the player can shoot, and nothing covers the board.</summary>
    static bool MayShoot => PageManager.CurrentPage is PlayPage && Game.MayShoot && PopupManager.CurrentPopup == null
        && !Game.tutorialHandler.IsTutorial;

    Stage Stage => player.Stage;

    bool Chance(double of) => random.NextDouble() < of;
    double Between(double least, double most) => least + (most - least) * random.NextDouble();

    /// <summary>Returns a line for each fault.</summary>
    public IReadOnlyList<string> Run()
    {
        int level = Chance(0.5) ? random.Next(15, 60) : random.Next(60, 122);
        using var player = this.player = new SoakPlayer { Level = level, SignsIn = Chance(0.2) };
        player.SitDown(1, begin.AddDays(random.Next(400)));
        App.MayQuit += () => false;
        var (width, height) = windows[random.Next(windows.Length)];
        View.Resize(width, height);
        Stage.FrameSeconds = 1 / Between(30, 144);
        int rubies = Chance(0.5) ? 5000 : random.Next(150), things = Chance(0.5) ? 0 : 4;
        Wallet.LoadFromJson($"""
            ["coin", {rubies}, "hammer", {things}, "laser", {things}, "doubleball", {things}, "thunder", {things},
            "flameball", {things}, "trioball", {things}]
            """);
        belongings = Belongings.Now;
        AdManager.OnPrevShow += type =>
        {
            if (type == AdType.VIDEO && stray != null) Blame($"an advert at {stray}");
        };
        for (int i = 0; i < deeds; i++) Do();
        return faults;
    }

    // ---- What the player sees ----

    /// <summary>Returns all objects that the player could click, with their positions.</summary>
    static Dictionary<Component, Vector2> Targets() => World.All<ITappable>().Cast<Component>()
        .Where(target => !target.Owner.Name.StartsWith("btnCheat") && IsReachable(target.Owner.WorldCenter, target))
        .ToDictionary(target => target, target => target.Owner.WorldCenter);

    static bool IsReachable(Vector2 place, Component target)
    {
        var pixel = Vector2.Transform(place, View.ToWindow);
        return pixel.X >= 0 && pixel.Y >= 0 && pixel.X < View.Window.X && pixel.Y < View.Window.Y && HitAt(place) == target.Owner;
    }

    /// <summary>Returns the object that would get a click. Clicks on a disabled control go to the nearest ancestor that listens.</summary>
    static SceneObject? HitAt(Vector2 place)
    {
        var hit = Pointer.ObjectAt(place);
        while (hit != null && (hit.Get<ITappable>() == null || hit.Get<Control>() is { Interactable: false })) hit = hit.Parent;
        return hit;
    }

    /// <summary>
    /// Returns the name of an object in the log. A helper that costs rubies has another name than one that the player owns.
    /// </summary>
    static string NameOf(SceneObject? target) =>
        $"{(PopupManager.CurrentPopup ?? (object?)PageManager.CurrentPage)?.GetType().Name}/{target?.Name ?? "nothing"}"
            + (target?.Children.Any(part => part is { Name: "cost", Active: true }) == true ? " for rubies" : "");

    /// <summary>Runs the game for the given time. It's a fault if the player loses anything after a click that wasn't on purpose.</summary>
    void Wait(double seconds)
    {
        for (double waited = 0; waited < seconds; waited += Stage.FrameSeconds)
        {
            Stage.Frames();
            Count();
            Watch();
        }
    }

    void Watch()
    {
        HashSet<(Button, bool)> now = [.. World.All<Button>().Where(button => button.Owner.IsLive)
            .Select(button => (button, button.CostsSomething))];
        string? nowAtWork = ScreenMultiLock.IsLock || ScreenLock.IsLock ? "lock"
            : PageManager.CurrentPage is PlayPage && Game.State != GameManager.STATE.CAN_INPUT ? $"{Game.State}" : null;
        bool begins = nowAtWork != null && nowAtWork != work && seesAt < Clock.SinceStart;
        if (!now.SetEquals(view) || begins) seesAt = Clock.SinceStart + Between(MinNoticeSeconds, MaxNoticeSeconds);
        (view, work) = (now, nowAtWork);
    }

    /// <summary>
    /// Runs the game until the player's next click. Returns false if the player sees before that what the click at the given time has
    /// changed.
    /// </summary>
    bool IsBlindFor(double seconds, double clickedAt)
    {
        for (double waited = 0; waited < seconds && IsBlind(); waited += Stage.FrameSeconds) Wait(Stage.FrameSeconds);
        return IsBlind();

        bool IsBlind() => Clock.SinceStart < (seesAt > clickedAt ? seesAt : clickedAt + MaxSeriesSeconds);
    }

    void Count()
    {
        var now = Belongings.Now;
        if (stray != null)
            foreach (string loss in belongings.LostUntil(now)) Blame($"{loss} lost at {stray}");
        belongings = now;
    }

    void Blame(string fault) => faults.Add($"{fault} ({string.Join(", ", series)})");

    // ---- What the player does ----

    void Do()
    {
        if (Chance(0.1)) Scroll();
        if (ScreenMultiLock.IsLock && Chance(0.5)) ClickAtWhatLeaves();
        var before = Targets();
        Wait(MaxNoticeSeconds + Between(0.2, 0.6)); // time to look at the screen and move the hand
        var seen = Targets().Where(target => before.TryGetValue(target.Key, out var place) && place == target.Value).ToArray();
        if (MayShoot && Chance(0.6)) PlayOn();
        else if (Chance(0.1)) PressOften(0.7);
        else if (seen.Length > 0 && !Chance(0.05))
        {
            // Half of the time the player wants to go on to a level, and otherwise clicks what was clicked least so far.
            var onward = seen.Where(target => target.Key.Owner.Name == "btnPlay").ToArray();
            var (target, place) = (onward.Length > 0 && Chance(0.5) ? onward : seen)
                .MinBy(target => known.GetValueOrDefault(NameOf(target.Key.Owner)) + random.NextDouble());
            string name = NameOf(target.Owner);
            known[name] = known.GetValueOrDefault(name) + 1;
            ClickOften(AnywhereOn(target.Owner, place), 0.6, isAtButton: target.Owner.Get<JoystickHandler>() == null);
            if (Focus.IsTyping) Stage.Type(PopupManager.CurrentPopup is AccountDeletionPopup ? "DELETE" : "Marisol");
        }
        else if (seen.Length > 0 || ++idle % MaxIdleLooks == 0)
        {
            stray = null; // this key is pressed on purpose
            Stage.Press(Key.Escape);
        }
    }

    /// <summary>
    /// Returns a random position on an object, but not close to its edge. If something else is there, returns the centre.
    /// </summary>
    Vector2 AnywhereOn(SceneObject target, Vector2 middle)
    {
        var share = new Vector2((float)Between(0.15, 0.85), (float)Between(0.15, 0.85));
        var place = Vector2.Transform(target.Corner + target.Size * share, target.ToWorld);
        return HitAt(place) == target ? place : middle;
    }

    /// <summary>
    /// Waits until the popup closes, and then clicks at a price behind it. The player still means the popup, so this mustn't cost anything.
    /// </summary>
    void ClickAtWhatLeaves()
    {
        var card = PopupManager.CurrentPopup;
        for (double end = Clock.SinceStart + MaxShowSeconds; Clock.SinceStart < end && PopupManager.CurrentPopup == card;)
            Wait(Stage.FrameSeconds);
        Button[] prices = [.. World.All<Button>().Where(button => button is { CostsSomething: true, Owner.IsLive: true })];
        if (PopupManager.CurrentPopup == card || prices.Length == 0) return;
        series.Clear();
        ClickOn(prices[random.Next(prices.Length)].Owner.WorldCenter, 0.85);
    }

    /// <summary>
    /// Moves the focus to something with Tab, presses Enter on purpose, and then presses it again and again, or holds it.
    /// </summary>
    void PressOften(double persistence)
    {
        series.Clear();
        for (int steps = random.Next(1, 8); steps > 0; steps--) Stage.Press(Key.Tab);
        bool isHeld = Chance(0.2), isAnswered = false;
        double pause = 0, began = Clock.SinceStart;
        do
        {
            isAnswered |= Act((Focus.Current as Control)?.Owner, pause, isMeant: !isAnswered, () =>
            {
                Keyboard.Down(Key.Enter);
                if (!isHeld) Keyboard.Up(Key.Enter);
                Stage.Frames();
            });
            pause = isHeld ? 0.05 : Between(0.05, 1.1);
        }
        // A key press takes a frame, and another one may have begun.
        while (IsBlindFor(pause - 2 * Stage.FrameSeconds, began) && Chance(isHeld ? 0.95 : persistence));
        Keyboard.Up(Key.Enter);
        Stage.Frames();
    }

    /// <summary>Presses Escape in the middle of a series of clicks.</summary>
    void PressEscape(double pause)
    {
        var card = PopupManager.CurrentPopup;
        bool wasChanging = PopupManager.IsChanging;
        series.Add($"{pause:0.00} s Escape");
        Unmeant++;
        Stage.Press(Key.Escape);
        if (!wasChanging && (PopupManager.IsChanging || PopupManager.CurrentPopup != card))
            stray = card is RescuebundlePopup ? null : "Escape"; // the player has given up the level before this popup comes
        Count();
    }

    void Scroll()
    {
        Pointer.Move(Vector2.Transform(default, View.ToWindow));
        Pointer.Wheel(new(0, random.Next(-5, 6)));
        Wait(0.5);
    }

    /// <summary>Shoots. Sometimes the level ends just then, and the player goes on clicking at the board.</summary>
    void PlayOn()
    {
        var place = new Vector2((float)Between(-2.5, 2.5), (float)Between(-2, 2.5));
        if (Chance(0.3))
        {
            Game.Blocks.Add(Game.CreateBlock(Game.Blocks.Count, 0, 0, 0, new(TileType.NORMAL, 1, 0, 0), false));
            Game.CheckGameState(0);
            Wait(Between(0, 0.3));
            ClickOften(place, 0.85);
            return;
        }
        ClickOften(place, 0.3);
        if (!Chance(0.5)) return;
        Wait(Between(0, 1));
        foreach (var block in Game.RemoveBlocks.ToArray()) block.RemoveBlock(false);
    }

    /// <summary>
    /// Clicks once on purpose, and then again and again. The persistence is the probability of another click after each one. Sometimes
    /// the player misses the place at first.
    /// </summary>
    void ClickOften(Vector2 place, double persistence, bool isAtButton = false)
    {
        var beside = place + new Vector2(0, Chance(0.5) ? Miss : -Miss);
        if (isAtButton && Chance(0.3) && HitAt(beside) == null)
        {
            Click(beside, 0, isMeant: false);
            Wait(Between(0.2, 0.45));
        }
        series.Clear();
        var hit = HitAt(place);
        if (isAtButton && hit == null) return; // the button has gone
        while (hit?.Get<Button>() is { IsAwake: false }) Wait(Stage.FrameSeconds); // the player sees that
        // The turn may have ended just before the click, so that the button has changed.
        if (!Click(place, 0, isMeant: true) && isAtButton && hit?.Get<Button>() != null && HitAt(place) == hit) Blame("no answer");
        ClickOn(place, persistence, isAtButton);
    }

    /// <summary>Clicks again and again at nearly the same place. None of these clicks is on purpose.</summary>
    void ClickOn(Vector2 place, double persistence, bool isAtButton = false)
    {
        string[] ticked = [.. Ticked, HitAt(place)?.Name ?? ""]; // the player may deselect the booster that was just clicked
        double began = Clock.SinceStart;
        while (Chance(persistence))
        {
            double pause = Chance(0.5) ? Between(0.05, DoubleClickSeconds) : Between(DoubleClickSeconds, 1.1);
            // A click takes two frames, and another frame may have begun.
            if (!IsBlindFor(pause - 3 * Stage.FrameSeconds, began)) return;
            bool mayShoot = MayShoot;
            if (Chance(0.1))
            {
                PressEscape(pause);
                isAtButton = false; // once Escape has closed a popup, the next click may be meant for the board below it
            }
            else Click(place + RandomOffset(Tremor), pause, isMeant: false);
            if (isAtButton && mayShoot && Game.State == GameManager.STATE.MOVE_BALL) Blame("a shot");
            foreach (string booster in Ticked.Except(ticked)) Blame($"{booster} ticked");
            ticked = [.. ticked, .. Ticked];
        }
    }

    /// <summary>Returns a random offset of at most this length.</summary>
    Vector2 RandomOffset(float most)
    {
        var (sin, cos) = Math.SinCos(Between(0, Math.Tau));
        return new Vector2((float)cos, (float)sin) * (float)Between(0, most);
    }

    /// <summary>The boosters that are selected: PLAY pays for them.</summary>
    static IEnumerable<string> Ticked => ReadyBoosterManager.Used.Where(booster => !booster.IsRewardItem).Select(booster => booster.Name);

    /// <summary>Clicks at a position. Returns whether anything there has answered.</summary>
    bool Click(Vector2 place, double pause, bool isMeant)
    {
        bool mayShoot = MayShoot;
        var hit = HitAt(place);
        bool isAnswered = Act(hit, pause, isMeant, () => Stage.Tap(place));
        if (mayShoot && isMeant && hit == null && MayShoot) Blame("no shot");
        return isAnswered;
    }

    /// <summary>
    /// Clicks or presses a key. Returns whether the object has answered: false if it's a button or a field that didn't react, or if there's
    /// no object.
    /// </summary>
    bool Act(SceneObject? hit, double pause, bool isMeant, Action press)
    {
        bool isAnswered = false;
        string name = NameOf(hit);
        series.Add(series.Count == 0 ? name : $"{pause:0.00} s {name}");
        if (isMeant) (Meant, stray) = (Meant + 1, null);
        else Unmeant++;
        var button = hit?.Get<Button>();
        // The player may want the same helper again. PLAY only pays for selected boosters, and before the rescue bundle comes, the player
        // has given up the level.
        bool isFree = name is "ReadyPopup/btnPlay" or "RescuebundlePopup/btnClose" || hit?.Get<ItemButton>() != null && name == series[0];
        var field = hit?.Get<InputField>();
        button?.Tapped += Hear;
        field?.Submitted += HearText;
        press();
        button?.Tapped -= Hear;
        field?.Submitted -= HearText;
        isAnswered |= hit != null && button == null && field == null;
        if (isAnswered && !isMeant) stray = isFree ? null : name;
        Count();
        return isAnswered;

        void Hear(SceneObject _) => isAnswered = true;
        void HearText(string _) => isAnswered = true;
    }
}
