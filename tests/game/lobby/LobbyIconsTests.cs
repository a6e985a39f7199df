/*
 * Checks which icons the lobby shows at its sides, and where. The test icons are on while their
 * name is in the static set On, so a case changes the set, lets game time pass, and compares the
 * captions and positions that Seen collects from the live icons. The set outlives a case and has
 * to be cleared first.
 */
using System.Numerics;

namespace Zephra.Game.Tests;

public sealed class LobbyIconsTests
{
    sealed class Icon(string name) : BaseIcon("icon_survey")
    {
        public static readonly HashSet<string> On = [];

        /// <summary>
        /// Seen finds this text again as the icon's only label that isn't empty, and uses it as a
        /// key. Two visible icons with the same name would make it throw.
        /// </summary>
        protected override string Caption => name;

        public override bool CanActive() =>
            name == "failing" ? throw new InvalidOperationException("fails as it should") : On.Contains(name);
        public override Task OnClick() => Task.FromResult(On.Remove(name));
    }

    static LobbyIcon Line(string name, int priority, IconSide side = IconSide.Left) => new(side, priority, () => new Icon(name));

    /// <summary>The texts and positions of the visible icons.</summary>
    static Dictionary<string, Vector2> Seen() => World.All<Icon>().Where(icon => icon.Owner.IsLive)
        .ToDictionary(icon => icon.Owner.All<Label>().Single(label => label.Text != "").Text, icon => icon.Owner.Offset);

    [Fact]
    public void The_first_five_on_a_side_are_shown()
    {
        var stage = new Stage();
        Icon.On.Clear();
        var screen = Canvas.Screen("lobby", 0);
        screen.SetParent(null);
        screen.Add(new LobbyIcons(
        [
            Line("c", 4), Line("d", 4), Line("a", 1), Line("f", 6), Line("e", 5), Line("b", 2), Line("failing", 1), Line("own", 0),
            Line("right", 7, IconSide.Right),
        ]).Owner);
        stage.Seconds(2);
        Assert.Empty(Seen());

        Icon.On.UnionWith(["a", "b", "c", "d", "e", "f", "right", "own"]);
        stage.Seconds(1.1);
        // Five places go by priority: "a" (1) is at the top, then "b" (2), "c" and "d" (both 4, in
        // the order of the list) and "e" (5), while "f" (6) finds no room. "failing" takes no
        // place, and "own", with priority 0, stands apart from the five.
        Assert.Equal(new()
        {
            ["a"] = new(-245, 300), ["b"] = new(-245, 50), ["c"] = new(-245, -90), ["d"] = new(-245, -230), ["e"] = new(-245, -370),
            ["own"] = new(-245, 175), ["right"] = new(245, 300),
        }, Seen());

        stage.Tap(new Vector2(-2.45f, 3)); // this tap removes the icon "a"
        stage.Frames(2);
        // With "a" gone, "b" moves up to the top and "f" gets the free place at the bottom.
        Assert.Equal((new(-245, 300), new(-245, -370)), (Seen()["b"], Seen()["f"]));
    }

    /// <summary>A new player's lobby has only the icons of the map and the starter kit.</summary>
    [Fact]
    public void Nothing_is_on_before_it_opens()
    {
        var flow = new GameFlow(cleared: 1);
        flow.Stage.Seconds(2);
        Assert.DoesNotContain(World.All<BaseIcon>(), icon => icon is not (LevelPageButton or IconStarterKit) && icon.Owner.IsLive);
        Assert.Null(GameFlow.Popup);
    }
}
