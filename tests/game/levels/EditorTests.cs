using System.Numerics;

namespace Zephra.Game.Tests;

using static TileType;

/// The level editor on a copy of the levels.
public sealed class EditorTests : IDisposable
{
    readonly string usual = Resources.Root, house = Directory.CreateTempSubdirectory("zephra").FullName;
    readonly LevelFolder folder = new("main");
    readonly EditorLevel level = new();

    public EditorTests()
    {
        string made = Resources.Made;
        Copy(usual, Path.Join(house, "resources"), Resources.In("").Where(file => !file.StartsWith("art/") && !file.StartsWith("fonts/")));
        Resources.Root = Path.Join(house, "resources");
        // Only what is changed has to be packed again.
        Copy(made, Resources.Made, Directory.GetFiles(made, "*", SearchOption.AllDirectories).Select(file => Path.GetRelativePath(made, file)));
    }

    static void Copy(string from, string to, IEnumerable<string> files)
    {
        foreach (string file in files)
        {
            string copy = Path.Join(to, file);
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(Path.Join(from, file), copy, overwrite: true);
        }
    }

    public void Dispose()
    {
        Resources.Root = usual;
        Root.Reload();
        Directory.Delete(house, true);
    }

    static string Message(Action action) => Assert.ThrowsAny<IOException>(action).Message;

    // ---- Files ----

    [Fact]
    public void AFileThatCantBeReadLeavesTheLevelAsItIs()
    {
        level.Load(3);
        File.WriteAllText(folder.FileOf(4), "{}");
        File.WriteAllText(folder.FileOf(5), File.ReadAllText(folder.FileOf(5)).Replace("\"type\":0", "\"type\":77"));
        Assert.Equal("main/4.txt can't be read: No level is 9 x 0 cells large", Message(() => level.Load(4)));
        Assert.Equal("main/5.txt can't be read: 77 is no block", Message(() => level.Load(5)));
        Assert.Equal("There is no main/999.txt.", Message(() => level.Load(999)));
        Assert.Equal(LevelText.Write(folder.Read(3)).Replace("\"index\":2", "\"index\":0"), LevelText.Write(level.ToLevel()));
    }

    [Fact]
    public void WhatCantBeWrittenIsStillThere()
    {
        level.Load(3);
        string before = File.ReadAllText(folder.FileOf(3));
        level.Board.Paint(0, 9, KEY);
        Directory.CreateDirectory($"{folder.FileOf(3)}.new"); // stands in the way
        Assert.StartsWith("main/3.txt can't be written: ", Message(level.Save));
        Assert.Equal((true, KEY, before), (level.IsChanged, level.Board[0, 9].Type, File.ReadAllText(folder.FileOf(3))));
    }

    /// The first at the bottom, the others without the empty rows below their blocks.
    [Fact]
    public void LevelsAreMergedIntoANewOne()
    {
        int count = folder.Count, empty = folder.Read(4).tiles.Chunk(9).Take(5).Count(row => Array.TrueForAll(row, tile => tile.type == NONE));
        Assert.InRange(empty, 1, 5);
        Assert.Null(level.Merge([3, 4]));
        Assert.Equal((count + 1, folder.Read(count).ballCount, 0), (level.Number, level.Data.ballCount, level.Data.star3));
        Assert.Equal(folder.Read(3).height + folder.Read(4).height - empty, level.Board.Height);
        Assert.DoesNotContain(level.GetFaults(), fault => fault.Kind == LevelFaultKind.Unmovable);
    }

    [Fact]
    public void AllLevelsGetMoreLifeOrNone()
    {
        int[] Lives() => [.. folder.Read(67).tiles.Where(tile => tile.type == NORMAL).Select(tile => tile.life)];
        int[] before = Lives();
        new LevelBatch(folder).MultiplyLife();
        int[] after = Lives();
        Assert.Equal(before.Select(life => Math.Min((int)(life * 1.43f), 499)), after);
        File.WriteAllText(folder.FileOf(70), "");
        Assert.StartsWith("main/70.txt can't be read: ", Message(new LevelBatch(folder).MultiplyLife));
        Assert.Equal(after, Lives());
    }

    // ---- The page ----

    /// As a level maker would: draw, play, save. The new level is in the game at once, and what was played for it doesn't count.
    [Fact]
    public void ANewLevelIsMadeWithMouseAndKeys()
    {
        Resources.Root = usual;
        Preferences.DeleteAll();
        var stage = new Stage(1600, 1000);
        Startup.StartEditor();
        stage.Seconds(1);
        Resources.Root = Path.Join(house, "resources");
        int count = folder.Count, coins = Wallet.GetItemCount("coin");

        stage.Tap("btnNew");
        stage.Drag(Place(1, 12), Place(7, 12));
        stage.Tap($"{LOCK}");
        stage.Tap(Place(4, 13));
        stage.Tap("btnSave");
        stage.Seconds(1);
        Assert.Equal(nameof(EditorErrorPopup), GameFlow.Popup);
        Assert.Equal(count, folder.Count);
        stage.Tap("btnOk");
        stage.Seconds(1);
        stage.Tap($"{KEY}");
        stage.Tap(Place(0, 13));

        stage.Press(Key.Escape);
        stage.Seconds(1);
        Assert.Contains(World.All<Label>(), label => label.Text == "What isn't saved is lost.");
        stage.Tap("btnOk");
        stage.Seconds(1);

        stage.Tap("btnPlay");
        stage.Until(() => GameFlow.Page == nameof(PlayPage) && GameManager.Instance.State == GameManager.STATE.CAN_INPUT);
        foreach (var block in GameManager.Instance.RemoveBlocks.ToArray()) block.RemoveBlock(false);
        GameManager.Instance.CheckGameState(0);
        stage.Until(() => GameFlow.Page == nameof(EditPage) && !PageManager.IsChanging);
        Assert.Contains(World.All<Label>(), label => label.Text.StartsWith("Won in "));
        Assert.Equal((coins, 0), (Wallet.GetItemCount("coin"), Root.Data.gameData.record.currentLevelIndex));

        stage.Tap("btnSave");
        stage.Until(() => Root.Data.pack.levelRecords.Count == count + 1);
        Assert.Equal([NORMAL, KEY], Root.Data.pack[count].tiles.Select(tile => tile.type).Distinct().Where(type => type is NORMAL or KEY));
    }

    /// In the world.
    static Vector2 Place(int x, int row) => Vector2.Transform(new(86 + 50 * (x + 0.5f), 0), World.Find($"row {row + 1}")!.ToWorld);
}
