/*
 * Tests the map of levels by opening LevelPage for a player with a given number of cleared levels.
 * The table holds widgets only for the levels around the visible part, so the tests scroll, run
 * frames and then look again at which widgets exist.
 */
using System.Numerics;

namespace Zephra.Game.Tests;

public sealed class MapTests
{
    /// <summary>
    /// Finds a widget by the number on its label. Null means that the level isn't near the visible
    /// part, not that it doesn't exist.
    /// </summary>
    static SceneObject? Widget(int level) => World.All<LevelWidget>()
        .FirstOrDefault(widget => widget.Owner.All<Label>().Any(label => label.Text == $"{level}"))?.Owner;

    static GameFlow Open(int cleared)
    {
        var flow = new GameFlow(cleared);
        PageManager.ChangeImmediate(nameof(LevelPage));
        flow.Stage.Seconds(0.5);
        return flow;
    }

    /// <summary>The player finds all other levels by scrolling. No level is there twice.</summary>
    [Fact]
    public void Opens_at_the_players_level_and_has_all_others()
    {
        var flow = Open(cleared: 41);
        Assert.True(Widget(42)!.WorldCenter.Y > 3);
        Assert.Null(Widget(12));
        Assert.InRange(World.All<LevelWidget>().Count(), 40, 45);

        var map = World.Find<TableView>()!;
        HashSet<string> seen = [];
        // Starts at one end and moves on by 100 until the rate reaches 0. Each step needs its
        // frame, in which the table exchanges its widgets.
        for (map.Rate = new(0, 1); map.Rate.Y > 0; map.Content.Offset += new Vector2(0, 100))
        {
            flow.Stage.Frames();
            string[] shown = [.. World.All<LevelWidget>().Select(widget => widget.Owner.All<Label>().First().Text)];
            Assert.Equal(shown.Length, shown.Distinct().Count());
            seen.UnionWith(shown);
        }
        Assert.Equal(Root.Data.pack.levelRecords.Count, seen.Count);
    }

    [Fact]
    public void An_open_level_is_played_again_a_locked_one_is_not()
    {
        // With 12 levels cleared, the player is at 13, so 14 is locked and 11 is open. Begin
        // counts from 0 and gets 10.
        var flow = Open(cleared: 12);
        flow.Stage.Tap(Widget(14)!.Find("level")!);
        flow.Stage.Seconds(0.5);
        Assert.Null(GameFlow.Popup);
        flow.Stage.Tap(Widget(11)!.Find("level")!);
        flow.Begin(10);
        Assert.Equal("NORMAL", GameMode.Current.Name);
    }

    [Fact]
    public void A_button_leads_back_to_the_players_level()
    {
        var flow = Open(cleared: 100);
        // The button can't be tapped while the player's level is in view, and Tap throws then.
        Assert.Throws<InvalidOperationException>(() => flow.Tap("btnNavigation"));
        World.Find<TableView>()!.Rate = new(0, 1);
        flow.Stage.Seconds(1);
        Assert.Null(Widget(101));
        flow.Tap("btnNavigation");
        flow.Stage.Seconds(1);
        Assert.NotNull(Widget(101));
        Assert.Throws<InvalidOperationException>(() => flow.Tap("btnNavigation"));
    }
}
