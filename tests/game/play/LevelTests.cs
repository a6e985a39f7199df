/*
 * Loads and plays the levels that ship with the game, where the other tests use little boards. One
 * test looks up each tile type, one loads each level in turn, and one plays volleys on levels with
 * special blocks and undoes every second one.
 */
using System.Numerics;

namespace Zephra.Game.Tests;

/// <summary>The game's own levels.</summary>
public sealed class LevelTests
{
    /// <summary>
    /// A snapshot to compare by value. Removed blocks become default entries instead of being left
    /// out, so the others keep their positions.
    /// </summary>
    static (TileType, int Life, int Row, bool IsOpen)[] Blocks(GameManager game) =>
        [.. game.Blocks.Select(block => block is { IsRemove: false } ? (block.TT, block.Life, block.Height, block.IsOpen) : default)];

    [Fact]
    public void Every_tile_is_in_the_table_of_blocks() =>
        Assert.All(Enum.GetValues<TileType>(), type => Assert.NotNull(BlockKinds.Find(type)));

    [Fact]
    public void Every_level_can_be_loaded()
    {
        var stage = new Stage();
        Startup.Register();
        PlayField.Build().SetParent(null);
        var game = GameManager.Instance;
        for (int i = 0; i < Root.Data.pack.levelRecords.Count; i++)
        {
            game.Init(Root.Data.pack[i]);
            Assert.NotEmpty(game.RemoveBlocks);
            // The same manager serves the whole pack, so each level is released before the next
            // one begins.
            game.Release();
            stage.Frames();
        }
    }

    [Theory]
    [InlineData(33)] // keys and locks
    [InlineData(70)] // ghosts
    [InlineData(85)] // turning blocks
    [InlineData(100)] // text blocks
    [InlineData(119)]
    public void Undo_brings_back_all_that_a_volley_has_done(int index)
    {
        var stage = new Stage();
        Startup.Register();
        var game = PlayScreens.Play(stage, Root.Data.pack[index]);
        // Even volleys are undone after 1.5 seconds and must restore the snapshot. Odd ones are
        // played out, so the next undo starts from a changed board. The angles go from 30 up to
        // 149 degrees in steps of 17.
        for (int volley = 0; volley < 8 && game.State == GameManager.STATE.CAN_INPUT; volley++)
        {
            var before = Blocks(game);
            game.ShootBall(game.EndPoint + (Vector2)Vec.Unit(30 + volley * 17));
            stage.Seconds(1.5);
            if (volley % 2 == 0) game.UndoVolley();
            stage.Until(() => game.State is GameManager.STATE.CAN_INPUT or GameManager.STATE.GAMECLEAR or GameManager.STATE.GAMEOVER, 60);
            if (volley % 2 == 0) Assert.Equal(before, Blocks(game));
        }
    }
}
