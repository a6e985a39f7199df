/*
 * Plays one level in a mode defined here, to show that the game takes caption, block life, saving
 * and the way on from the GameMode object alone. The mode goes in through the page's parameter and
 * is registered nowhere in this test.
 */
namespace Zephra.Game.Tests;

public sealed class ModeTests
{
    /// <summary>A game mode that only this test knows.</summary>
    sealed class FogMode() : GameMode("FOG")
    {
        /// <summary>
        /// A block with life 10 in the level's data starts with 20.
        /// </summary>
        public override float LifeFactor => 2;
        public override string StagePath => "fog";
        public override Phrase GetCaption(LevelData level) => $"FOG {level.index + 1}";
        public override void RecordClear(GameResult result) => Preferences.SetInt("cleared in fog", result.LevelNumber);
        public override Task<string?> ShowResult(GameResult result) => Task.FromResult<string?>(WayOn.Close);
    }

    [Fact]
    public void A_new_mode_needs_nothing_but_itself()
    {
        var flow = new GameFlow(cleared: 24);
        PageManager.Change(nameof(PlayPage), new PlayPage.PlayPageParam(Root.Data.pack[2], new FogMode()));
        flow.AwaitTurn();
        Assert.Equal("FOG 3", GameFlow.Game.hud.LevelInfo.Text);
        Assert.All(GameFlow.Game.RemoveBlocks, block => Assert.Equal(2 * Root.Data.pack[2].tiles[block.Index].life, block.Life));
        flow.End(isClear: true);
        flow.AwaitPage(nameof(MainPage));
        // Index 2 is level number 3. The main progress stays at 24, because RecordClear here
        // writes only its own preference.
        Assert.Equal((3, 24), (Preferences.GetInt("cleared in fog"), Root.Data.gameData.record.currentLevelIndex));
    }
}
