using System.Numerics;
using QarthModule.Lumio;
using Zephra.Engine;

namespace Zephra.Tools;

/// <summary>
/// Clicks his way through the whole game, and after each click once more, anywhere, while the screen changes. Whatever that second click
/// does must have been there to click on half a second before.
/// </summary>
public sealed class LateClicker(int seed)
{
    /// <summary>In frames: half a second, and the longest click.</summary>
    const int Reaction = 30, LongestClick = 8;

    /// <summary>In frames: what a click leads to comes within the first of these, the end of a volley within the second.</summary>
    const int LongestChange = 60, LongestVolley = 600;

    /// <summary>What a click does shows itself within so many frames.</summary>
    const int Aftermath = 40;

    /// <summary>So many clicks until somebody else plays: a few lead to where there's little left to click on.</summary>
    const int GameLength = 50;

    /// <summary>In canvas units around a button and the aiming slider: their edges come and go.</summary>
    const float Margin = 24, SliderMargin = 48;

    static readonly string[] goodsToSpend = ["coin", "hammer", "laser", "doubleball", "thunder"];

    readonly Random luck = new(seed);
    readonly List<Glance> glances = [];

    /// <summary>Where buttons have been, on any screen.</summary>
    readonly List<Vector2> places = [];

    Stage stage = new();
    Vector2 place;
    string deed = "";

    /// <summary>What the late click was decided on; null while there is none.</summary>
    Glance? decidedOn;
    SceneObject? tapped;

    /// <summary>Late clicks that did something, and those that did what they shouldn't.</summary>
    public int Counted { get; private set; }
    public int Wrong { get; private set; }
    public string? FirstFault { get; private set; }

    public void Click(int times)
    {
        Button.AnyTapped += Judge;
        Loop.Settling += Look;
        try
        {
            for (int i = 0; i < times; i++)
            {
                if (i % GameLength == 0 || App.IsQuitting) Begin();
                ClickTwice();
            }
        }
        finally
        {
            Button.AnyTapped -= Judge;
            Loop.Settling -= Look;
        }
    }

    /// <summary>Somebody to whom all is open and explained.</summary>
    void Begin()
    {
        Preferences.DeleteAll();
        KaironHelper.Forget();
        stage = new();
        Root.Reload();
        SampleSession.BeKnown();
        SampleSession.BePlayer();
        Startup.Start();
        stage.Until(static () => PageManager.CurrentPage != null && !PageManager.IsChanging);
        foreach (var item in World.All<ItemHandler>(withInactive: true)) item.IsExplained = true;
    }

    // ---- What he does ----

    void ClickTwice()
    {
        foreach (string item in goodsToSpend) Wallet.Gain(item, 1000);
        var first = Choose();
        place = luck.Next(3) switch
        {
            0 => first,
            1 when places.Count > 0 => places[luck.Next(places.Count)],
            _ => AnyPlace(),
        };
        glances.Clear();
        stage.Frames(Reaction + 1);
        stage.Tap(first);
        if (luck.Next(2) == 0) AwaitChange();
        stage.Frames(luck.Next(LongestChange));

        (decidedOn, tapped) = (glances[^(Reaction + 1)], null);
        bool wasFlying = IsFlying;
        var (goods, bought, isOngoing, card) = (Goods, PurchaseManager.BuyCount, IsOngoing, CardWords);
        var pixel = Vector2.Transform(place, View.ToWindow);
        Pointer.Press(pixel);
        stage.Frames(luck.Next(1, LongestClick));
        Pointer.Release(pixel);
        stage.Frames(Aftermath);
        if (IsFlying && !wasFlying) Judge(Game!, "");
        bool isSpent = Goods < goods || PurchaseManager.BuyCount > bought || isOngoing && !IsOngoing;
        if (tapped != null && isSpent && card != decidedOn.Card) Blame(tapped, $"a card that said \"{card}\"", $"\"{decidedOn.Card}\"");
        decidedOn = null;
    }

    /// <summary>Where he clicks first: mostly to go on in the game. Escape leads out of where there's nothing.</summary>
    Vector2 Choose()
    {
        if (IsPlaying && luck.Next(8) == 0) EndLevel(isClear: luck.Next(2) == 0);
        if (IsPlaying && luck.Next(2) == 0)
        {
            deed = "a shot";
            return new(Board.Side * (2 * luck.NextSingle() - 1), Board.Ceiling * luck.NextSingle());
        }
        Button[] buttons = [.. World.All<Button>().Where(static button => IsInReach(button.Owner))];
        if (buttons.Length == 0)
        {
            deed = "Escape";
            stage.Press(Key.Escape);
            return AnyPlace();
        }
        places.AddRange(buttons.Select(static button => button.Owner.WorldCenter));
        Button[] onwards = [.. buttons.Where(static button => button.Owner.Name is "btnPlay" or "btnClose")];
        if (onwards.Length > 0 && luck.Next(2) == 0) buttons = onwards;
        var chosen = buttons[luck.Next(buttons.Length)].Owner;
        deed = chosen.Path;
        return chosen.WorldCenter;
    }

    /// <summary>All that's left is broken, or a block lies on the ground.</summary>
    void EndLevel(bool isClear)
    {
        var game = Game!;
        if (isClear)
            foreach (var block in game.RemoveBlocks.ToArray()) block.RemoveBlock(false);
        else game.Blocks.Add(game.CreateBlock(game.Blocks.Count, 0, 0, 0, new(TileType.NORMAL, 1, 0, 0), false));
        game.CheckGameState(0);
        stage.Seconds(1);
    }

    /// <summary>Until another page or card comes, or a volley begins or ends.</summary>
    void AwaitChange()
    {
        var before = Scene;
        int longest = IsFlying ? LongestVolley : LongestChange;
        for (int i = 0; i < longest && Scene == before; i++) stage.Frames();
    }

    static (object?, object?, GameManager.STATE?) Scene => (PageManager.CurrentPage, PopupManager.CurrentPopup, Game?.State);

    /// <summary>Null while no level is shown.</summary>
    static GameManager? Game => World.Find<GameManager>();

    static bool IsPlaying => Game is { MayShoot: true } && PopupManager.CurrentPopup == null;
    static bool IsFlying => Game?.State == GameManager.STATE.MOVE_BALL;

    static bool IsInReach(SceneObject thing) =>
        Math.Abs(thing.WorldCenter.Y) < View.HalfHeight && Pointer.ObjectAt(thing.WorldCenter)?.IsPartOf(thing) == true;

    Vector2 AnyPlace() =>
        new Vector2(luck.NextSingle() - 0.5f, luck.NextSingle() - 0.5f) * new Vector2(Canvas.Width, Canvas.Height) / Canvas.PerUnit;

    // ---- What he saw, found without what the game itself remembers of it ----

    /// <summary>What could be clicked on at the place, each thing with its words, and what the card on top said.</summary>
    sealed record Glance(List<(object Thing, string Words)> Things, string Card);

    void Look() => glances.Add(new([.. ThingsAt(place)], CardWords));

    static IEnumerable<(object Thing, string Words)> ThingsAt(Vector2 place)
    {
        const byte halfDark = 128;
        if (World.Find("[FadeTransition]") is { IsLive: true } cover && cover.Get<Curtain>()!.Color.Alpha >= halfDark) yield break;
        // A card hides what lies below it also while it comes and goes.
        var card = World.All<PopupHandler>().Where(static card => card.IsActivePopup()).MaxBy(static card => card.GetSortingOrder())?.Owner;
        foreach (var button in World.All<Button>())
            if (button.Interactable && button.Owner.Covers(place, Margin) && !IsBelow(card, button.Owner))
                yield return (button.Owner, WordsOf(button.Owner));
        if (card == null && Game is { } game && (game.touchArea.Covers(place) || game.hud.Joystick.Owner.Covers(place, SliderMargin)))
            yield return (game, "");
    }

    /// <summary>Some things stand above all cards.</summary>
    static bool IsBelow(SceneObject? card, SceneObject thing) =>
        card != null && !thing.IsPartOf(card) && (thing.GetUpwards<PageHandler>() != null || thing.GetUpwards<PopupHandler>() != null);

    /// <summary>Numbers may run.</summary>
    static string WordsOf(SceneObject thing) =>
        string.Concat(thing.All<Label>().SelectMany(static label => label.Text).Where(static letter => !char.IsDigit(letter)));

    static string CardWords => PopupManager.CurrentPopup is PopupHandler card ? WordsOf(card.Owner) : "";

    static int Goods => goodsToSpend.Sum(Wallet.GetItemCount);
    static bool IsOngoing => PageManager.CurrentPage is PlayPage { IsOngoing: true } && PopupManager.CurrentPopup is not LevelEndPopup;

    // ---- What it was for ----

    void Judge(SceneObject button)
    {
        if (decidedOn != null) Judge(tapped = button, WordsOf(button));
    }

    void Judge(object thing, string words)
    {
        Counted++;
        if (!decidedOn!.Things.Contains((thing, words))) Blame(thing, $"\"{words}\"", string.Join(", ", decidedOn.Things));
    }

    void Blame(object thing, string now, string before)
    {
        Wrong++;
        FirstFault ??= $"after {deed} a click at {place} was for {thing} with {now}; half a second before there was {before}.";
    }
}
