/*
 * Tests the level editor in two ways: by direct calls to its level, folder, batch and packing
 * classes, and by simulated mouse and key input on the editor page. xUnit makes a new instance for
 * each test, so the constructor gives each one a fresh copy of the resources, and Dispose puts the
 * shared root back and deletes the copy. Tests change level files through `folder` or the editor,
 * then compare the files, the board or the packed data in Root.Data. Resources.Root and Root are
 * static, so tests that rely on them must not run at the same time.
 */
using System.Numerics;

namespace Zephra.Game.Tests;

using static TileType;

/// <summary>Runs the level editor on a copy of the levels.</summary>
public sealed class EditorTests : IDisposable
{
    /// <summary>
    /// Field initializers run before the constructor body, so `usual` still holds the root that
    /// Dispose has to restore.
    /// </summary>
    readonly string usual = Resources.Root, house = Directory.CreateTempSubdirectory("zephra").FullName;
    readonly LevelFolder folder = new("main");
    readonly EditorLevel level = new();

    public EditorTests()
    {
        // Has to be read before the root changes, because Resources.Made is used below as the
        // target within the copy.
        string made = Resources.Made;
        string copy = Path.Combine(house, "resources");
        // Art and fonts are left out, so the copy alone isn't enough to start the page.
        // StartEditor switches roots for that reason.
        Copy(usual, copy, Resources.In("").Where(file => !file.StartsWith("art/") && !file.StartsWith("fonts/")));
        Resources.Root = copy;
        // With a copy of the packed files, only changed levels have to be packed again.
        Copy(made, Resources.Made, Directory.GetFiles(made, "*", SearchOption.AllDirectories)
            .Select(file => Path.GetRelativePath(made, file)));
    }

    public void Dispose()
    {
        // The order matters: the reload must read from the usual root again, and the copy is
        // deleted only when nothing points to it any more.
        Resources.Root = usual;
        Root.Reload();
        Directory.Delete(house, recursive: true);
    }

    static void Copy(string from, string to, IEnumerable<string> files)
    {
        foreach (string file in files)
        {
            string copy = Path.Combine(to, file);
            // Creates the missing parent folders first, since File.Copy doesn't make them.
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(Path.Combine(from, file), copy, overwrite: true);
        }
    }

    /// <summary>
    /// ThrowsAny also accepts classes derived from IOException. Another kind of exception, or none,
    /// fails the test.
    /// </summary>
    static string Message(Action action) => Assert.ThrowsAny<IOException>(action).Message;

    // ---- Files ----

    [Fact]
    public void A_file_that_cannot_be_read_leaves_the_level_as_it_is()
    {
        level.Load(3);
        // An empty object is valid JSON but no valid board: with no height given, the message
        // speaks of 9 x 0.
        File.WriteAllText(folder.FileOf(4), "{}");
        File.WriteAllText(folder.FileOf(5), File.ReadAllText(folder.FileOf(5)).Replace("\"type\":0", "\"type\":77"));
        Assert.Equal("main/4.txt can't be read: A board has 1 to 99 columns and rows, not 9 x 0.", Message(() => level.Load(4)));
        Assert.Equal("main/5.txt can't be read: 77 is no block", Message(() => level.Load(5)));
        Assert.Equal("There is no main/999.txt.", Message(() => level.Load(999)));
        // A level read from a file has its number less one as index, so level 3 has 2, while the
        // board gives out 0. Apart from that, both texts must be equal after the three failed
        // loads.
        Assert.Equal(LevelText.Write(folder.Read(3)).Replace("\"index\":2", "\"index\":0"), LevelText.Write(level.Board.ToLevel()));
    }

    [Fact]
    public void What_cannot_be_written_is_still_there()
    {
        level.Load(3);
        string before = File.ReadAllText(folder.FileOf(3));
        level.Board.Paint(0, 9, KEY);
        Directory.CreateDirectory($"{folder.FileOf(3)}.new"); // a folder with this name keeps the file from being written
        Assert.StartsWith("main/3.txt can't be written: ", Message(level.Save));
        // After the failed save, the level still counts as changed, the board keeps the new key
        // and the old file is untouched, so the author can try again.
        Assert.Equal((true, KEY, before), (level.IsChanged, level.Board[0, 9].Type, File.ReadAllText(folder.FileOf(3))));
    }

    /// <summary>The first level is at the bottom. The others follow without the empty rows below their blocks.</summary>
    [Fact]
    public void Levels_are_merged_into_a_new_one()
    {
        // Tiles are stored row by row from the bottom, so the first five chunks of 9 are the
        // lowest rows of level 4. The count is what Merge should cut off between the two levels.
        int count = folder.Count, empty = folder.Read(4).tiles.Chunk(9).Take(5)
            .Count(row => Array.TrueForAll(row, tile => tile.type == NONE));
        // Guards the test itself: without an empty row in level 4, the height below would prove
        // nothing about cutting.
        Assert.InRange(empty, 1, 5);
        Assert.Null(level.Merge([3, 4]));
        // The merged level gets the number behind the last one and takes its ball count from the
        // last existing level, not from levels 3 and 4.
        Assert.Equal((count + 1, folder.Read(count).ballCount), (level.Number, level.Board.Details.BallCount));
        Assert.Equal(folder.Read(3).height + folder.Read(4).height - empty, level.Board.Height);
        Assert.Empty(level.GetFaults());
        // Merge returns null on success and otherwise the fault as text. Twenty copies of level 1
        // would make 225 rows, far above 99.
        Assert.Equal("A board has 1 to 99 columns and rows, not 9 x 225.", level.Merge([.. Enumerable.Repeat(1, 20)]));
    }

    [Fact]
    public void A_file_that_somebody_else_has_written_is_noticed()
    {
        // Loading must leave the flag false for every level in the folder, or the author would be
        // warned without cause.
        foreach (int number in Enumerable.Range(1, folder.Count))
        {
            level.Load(number);
            Assert.False(level.IsFileNew);
        }
        level.New(9, 10, 8);
        // Writes past the editor, straight to the number that the new level is going to use.
        // Saving afterwards still works and clears the flag.
        folder.Write(level.Number, folder.Read(1));
        Assert.True(level.IsFileNew);
        level.Save();
        Assert.False(level.IsFileNew);
    }

    /// <summary>If a level has no scores for its stars, the game computes them.</summary>
    [Fact]
    public void A_level_may_do_without_star_scores()
    {
        level.Load(1);
        // New follows a loaded level here, so scores kept from level 1 would turn up in the saved
        // file.
        level.New(9, 10, 8);
        for (int x = 0; x < 9; x++) level.Board.Paint(x, 6, NORMAL);
        Assert.Empty(level.GetFaults());
        level.Save();
        var saved = folder.Read(level.Number);
        Assert.Equal((0, 0, 0), (saved.star1, saved.star2, saved.star3));
    }

    /// <summary>
    /// The tools don't change levels that a data set only borrows from the usual one. If one level would grow too high, no level is
    /// changed.
    /// </summary>
    [Fact]
    public void A_folders_tools_change_its_own_levels_and_only_to_what_can_be_read()
    {
        var variant = new LevelFolder("main.B");
        int[] own = variant.OwnNumbers;
        // Both tools write files. If they also wrote a borrowed level, it would become one of the
        // variant's own and OwnNumbers would grow.
        new LevelBatch(variant).SaveAgain();
        new LevelBatch(variant).AddRows(1);
        Assert.Equal(own, variant.OwnNumbers);
        // The variant must have at least one level of its own and borrow at least one, or the
        // comparison above would show nothing.
        Assert.InRange(own.Length, 1, folder.Count - 1);

        string before = File.ReadAllText(folder.FileOf(1));
        Assert.Contains("A board has 1 to 99 columns and rows", Message(() =>
        {
            while (true) new LevelBatch(folder).AddRows(97);
        }));
        Assert.InRange(folder.Read(97).height, 90, 99);
        Assert.Equal(before, File.ReadAllText(folder.FileOf(1)));
    }

    /// <summary>
    /// A running game reads a level from the packed files only when the level is played. So a failed attempt must leave these files as they
    /// are.
    /// </summary>
    [Fact]
    public void What_cannot_be_packed_leaves_the_game_with_all_its_levels()
    {
        // The pack counts from 0, so this is the height of level 4 before its file gets another
        // row.
        int height = Root.Data.pack[3].height;
        new LevelBatch(folder).AddRows(1);
        // The gap makes Pack fail after the other files have changed. Level 80 must still be
        // readable and level 4 must keep its old height, which shows that no packed file was
        // replaced halfway.
        File.Delete(folder.FileOf(60));
        Assert.NotEmpty(new LevelPacker(Resources.Made).Pack());
        Assert.Equal((79, height), (Root.Data.pack[79].index, Root.Data.pack[3].height));
    }

    /// <summary>
    /// An unfinished level isn't packed. If it was finished before, the game keeps that version. If it's new, the game has neither this
    /// level nor any new one behind it.
    /// </summary>
    [Fact]
    public void An_unfinished_level_holds_back_only_itself()
    {
        int count = folder.Count, balls = folder.Read(3).ballCount;
        Write(3, level => level.ballCount = 0);
        Write(4, level => level.reward = 7);
        // Level 3 has no balls by now, so its copy is a new level that is unfinished, too.
        folder.Write(count + 1, folder.Read(3));
        var packer = new LevelPacker(Resources.Made);
        Assert.Equal([(folder.FileOf(3), "no balls"), (folder.FileOf(count + 1), "no balls")], packer.Pack());
        Root.Reload();
        // Level 3 keeps its earlier ball count and level 4 gets its new reward, so one unfinished
        // level doesn't hold back changes to others. The new level isn't added.
        Assert.Equal((true, count, balls, 7),
            (packer.HasPacked, Root.Data.pack.levelRecords.Count, Root.Data.pack[2].ballCount, Root.Data.pack[3].reward));

        // This level is finished, but the one before it isn't. Packing it would leave a gap in the
        // numbers, so it has to wait.
        folder.Write(count + 2, folder.Read(5));
        Assert.Contains((folder.FileOf(count + 2), $"waits until {count + 1}.txt is finished"), packer.Pack());
        Root.Reload();
        Assert.Equal((true, count), (packer.HasPacked, Root.Data.pack.levelRecords.Count));

        void Write(int number, Action<LevelData> change)
        {
            var level = folder.Read(number);
            change(level);
            folder.Write(number, level);
        }
    }

    [Fact]
    public void All_levels_get_more_life_or_none()
    {
        // Level 68 has no balls but can be read, and that must not stop the tool. Only a file that
        // can't be read does, as level 70 shows below.
        var unfinished = folder.Read(68);
        unfinished.ballCount = 0;
        folder.Write(68, unfinished);
        int[] before = Lives();
        new LevelBatch(folder).MultiplyLife();
        int[] after = Lives();
        // The product is cut to a whole number: a life of 10 becomes 14, not 14.3.
        Assert.Equal(before.Select(life => (int)(life * 1.43f)), after);
        File.WriteAllText(folder.FileOf(70), "");
        Assert.StartsWith("main/70.txt can't be read: ", Message(new LevelBatch(folder).MultiplyLife));
        // Level 67 comes before the broken level 70. A tool that wrote each level right after
        // reading it would already have changed 67.
        Assert.Equal(after, Lives());

        int[] Lives() => [.. folder.Read(67).tiles.Where(tile => tile.type == NORMAL).Select(tile => tile.life)];
    }

    // ---- The page ----

    /// <summary>Taps for less than a frame, as a touchpad does.</summary>
    static void TapAtOnce(Vector2 place, PointerButton button = default)
    {
        // Input takes window pixels, while the tests reckon in world positions. Press and release
        // both come before the single frame, so the page must handle them together.
        var pixel = Vector2.Transform(place, View.ToWindow);
        Pointer.Move(pixel);
        Pointer.Press(pixel, button);
        Pointer.Release(pixel, button);
        Loop.Frame(0.02);
    }

    /// <summary>Releases one place and taps another within one frame.</summary>
    static void HoldThenTapAtOnce(Vector2 held, Vector2 tapped)
    {
        var pixel = Vector2.Transform(held, View.ToWindow);
        Pointer.Move(pixel);
        Pointer.Press(pixel);
        // This frame lets the page see the button held. The release then falls into the same frame
        // as the whole next tap.
        Loop.Frame(0.02);
        Pointer.Release(pixel);
        TapAtOnce(tapped);
    }

    static void PressAtOnce(params Key[] keys)
    {
        // All keys go down before the first goes up, so that Control still counts as held when Z
        // arrives.
        foreach (var key in keys) Keyboard.Down(key);
        foreach (var key in keys) Keyboard.Up(key);
        Loop.Frame(0.02);
    }

    /// <summary>
    /// Looked up anew at each use, because the page is left and entered again during a test. It
    /// fails if no EditPage is there.
    /// </summary>
    static EditorManager Board => World.Find<EditPage>()!.Board;

    /// <summary>
    /// Rows count from 0 here, but the objects on the page are named from 1: row 12 here is "row
    /// 13" there.
    /// </summary>
    static IEnumerable<TileType> Row(int row) => Board.GetRow(row).Select(tile => tile.Type);

    static IEnumerable<int> Lives(int row) => Board.GetRow(row).Select(tile => tile.Data.life);

    /// <summary>The position of a cell in the world.</summary>
    static Vector2 Place(int x, int row) => Vector2.Transform(new(86 + 50 * (x + 0.5f), 0), World.Find($"row {row + 1}")!.ToWorld);

    Stage StartEditor()
    {
        // The page starts with the full resources, since the copy has no art or fonts. Only after
        // a second of frames does the root go back to the copy, so that saving never touches the
        // usual levels.
        Resources.Root = usual;
        Preferences.DeleteAll();
        var stage = new Stage(1600, 1000);
        Startup.StartEditor();
        stage.Seconds(1);
        Resources.Root = Path.Combine(house, "resources");
        return stage;
    }

    /// <summary>The author types and clicks without any pause.</summary>
    [Fact]
    public void Quick_hands_lose_nothing()
    {
        var stage = StartEditor();
        stage.Tap("btnNew");
        stage.Drag(Place(1, 12), Place(7, 12), seconds: 0.03);
        stage.Drag(Place(4, 12), Place(4, 12), seconds: 0.2); // an ordinary click
        // Cells 3 to 5: the click on a block that is already there doubles its life from 100 to
        // 200, and its neighbours stay as they are.
        Assert.Equal([100, 200, 100], Lives(12).Skip(3).Take(3));
        foreach (var (x, life) in new[] { (2, "50"), (3, "60") })
        {
            // The second middle click comes while the first number is still being typed, without
            // Enter. The 50 must be kept all the same.
            TapAtOnce(Place(x, 12), PointerButton.Middle);
            stage.Type(life);
        }
        stage.Press(Key.Enter);
        Assert.Equal([100, 50, 60, 200], Lives(12).Skip(1).Take(4));

        stage.Drag(Place(1, 13), Place(2, 13), seconds: 0.03);
        // Tab moves up one row each time: 7 goes to "row 12", nothing to "row 13" and 30 to "row
        // 14". These are rows 11 to 13 in Lives, so row 12 keeps its lives and row 13 gets 30.
        stage.Tap(World.Find("row 12")!.Find("life")!);
        foreach (string life in new[] { "7", "", "30" })
        {
            stage.Type(life);
            stage.Press(Key.Enter);
            stage.Press(Key.Tab);
        }
        Assert.Equal([100, 50, 60, 200], Lives(12).Skip(1).Take(4)); // nothing was typed there
        Assert.Equal([30, 30], Lives(13).Skip(1).Take(2));
        stage.Tap(World.Find("row 14")!.Find("life")!);
        stage.Type("8");
        stage.Press(Key.Escape);
        // Escape drops the 8 that was typed, so the row stays at 30.
        Assert.Equal([30, 30], Lives(13).Skip(1).Take(2));

        stage.Tap($"{BALLADD}");
        stage.Tap(Place(4, 13));
        stage.Drag(Place(4, 13), Place(6, 13), seconds: 0.03); // changes nothing at first
        // The stroke begins on a block of its own type and changes only the cells after it. Undo
        // must take back just this stroke and leave the block from the tap before.
        PressAtOnce(Key.Control, Key.Z);
        Assert.Equal([BALLADD, NONE, NONE], Row(13).Skip(4).Take(3));

        foreach (var (field, number) in new[] { ("Width", "7"), ("Height", "14"), ("Visible", "9"), ("balls", "33") })
        {
            stage.Tap(field);
            stage.Type(number);
        }
        // Erases a block while the last number is still in its field. Both the erasing and the
        // four numbers must survive until the board is changed.
        TapAtOnce(Place(1, 12), PointerButton.Secondary);
        stage.Tap("changeBoard");
        Assert.Equal((7, 14, 9, 33), (Board.Width, Board.Height, Board.VisibleHeight, Board.Details.BallCount));
        Assert.Equal(NONE, Board[1, 12].Type);

        stage.Tap("Width");
        stage.Type("8");
        stage.Tap("btnSave");
        stage.Until(() => GameFlow.Popup == nameof(EditorErrorPopup) && !PopupManager.IsChanging);
        var place = World.Find("removeUnderLine")!.WorldCenter; // behind the popup's OK
        // The first tap closes the popup. The second hits the same spot at once and must not reach
        // the button behind it, which would cut rows: the height stays 14.
        TapAtOnce(place);
        TapAtOnce(place);
        Assert.Equal((null, 14), (GameFlow.Popup, Board.Height));

        string[] files = [.. Enumerable.Range(1, folder.Count).Select(number => File.ReadAllText(folder.FileOf(number)))];
        stage.Tap("multiply");
        stage.Until(() => GameFlow.Popup == nameof(EditorErrorPopup) && !PopupManager.IsChanging);
        var discard = Stage.Find("btnOther").WorldCenter;
        stage.Seconds(1);
        // Repeated clicks on the button that declines must neither confirm the change nor start
        // another one, so every level file has to stay the same.
        for (int click = 0; click < 4; click++)
        {
            TapAtOnce(discard);
            stage.Seconds(0.1);
        }
        stage.Seconds(1);
        Assert.Equal(files, Enumerable.Range(1, folder.Count).Select(number => File.ReadAllText(folder.FileOf(number))));
    }

    /// <summary>
    /// Works as an author of levels does: draws, plays and saves. The next build has the new level, and test games don't count for the
    /// player.
    /// </summary>
    [Fact]
    public void A_new_level_is_made_with_mouse_and_keys()
    {
        var stage = StartEditor();
        int count = folder.Count, coins = Wallet.GetItemCount("coin");
        // Marks the present state as seen, so that the check at the end is true only because of
        // the new level.
        UpdatePopup.SetSeen();

        stage.Tap("btnNew");
        stage.Drag(Place(1, 12), Place(7, 12), seconds: 0.03);
        TileType[] drawn = [NONE, .. Enumerable.Repeat(NORMAL, 7), NONE];
        Assert.Equal(drawn, Row(12));
        PressAtOnce(Key.Control, Key.Z);
        Assert.Equal(Enumerable.Repeat(NONE, 9), Row(12));
        PressAtOnce(Key.Control, Key.Y);
        Assert.Equal(drawn, Row(12));
        stage.Drag(Place(1, 12), Place(1, 12), seconds: 0.35); // life ×2, ×3
        Assert.Equal([300, 100], Lives(12).Skip(1).Take(2));
        PressAtOnce(Key.Control, Key.Z);
        // The press on cell 1 is released in the same frame in which the palette is tapped. LOCK
        // must be chosen, and cell 1 must stay a normal block.
        HoldThenTapAtOnce(Place(1, 12), World.Find($"{LOCK}")!.WorldCenter);
        Assert.Equal([NONE, NORMAL, NORMAL, NORMAL], Row(12).Take(4)); // the stroke doesn't go on to the palette
        // Puts down a lock while there's no key yet. That is a fault, so saving opens the error
        // popup and writes no file.
        stage.Tap(Place(4, 13));
        stage.Tap("btnSave");
        stage.Seconds(1);
        Assert.Equal(nameof(EditorErrorPopup), GameFlow.Popup);
        Assert.Equal(count, folder.Count);
        stage.Tap("btnOk");
        stage.Seconds(1);
        TapAtOnce(Place(2, 12), PointerButton.Middle);
        stage.Type("50");
        stage.Press(Key.Enter);
        Assert.Equal((50, false), (Lives(12).ElementAt(2), Focus.IsTyping));
        stage.Tap($"{KEY}");
        stage.Tap(Place(0, 13));
        stage.Tap($"{COINADD}");
        stage.Tap(Place(8, 13));
        stage.Tap(Place(7, 13));
        // Takes the second coin block away again, which is why exactly one is expected in play and
        // in the pack.
        TapAtOnce(Place(7, 13), PointerButton.Secondary);

        // Escape asks before leaving. With btnOk the author stays in the editor, and the test goes
        // on with the same board.
        stage.Press(Key.Escape);
        stage.Seconds(1);
        Assert.Contains(World.All<Label>(), label => label.Text == "What isn't saved is lost.");
        stage.Tap("btnOk");
        stage.Seconds(1);

        stage.Tap("btnPlay");
        stage.Seconds(1);
        Assert.Equal(nameof(EditPage), GameFlow.Page); // there's no file yet that could be played
        stage.Tap("btnSave");
        stage.Until(() => folder.Count == count + 1);
        stage.Tap("balls");
        stage.Type("77");
        stage.Tap("btnSave");
        stage.Until(() => folder.Read(count + 1).ballCount == 77);
        stage.Tap(Place(7, 14)); // this block isn't saved, and so it isn't played
        TapAtOnce(World.Find("btnPlay")!.WorldCenter);
        stage.Until(() => GameFlow.Page == nameof(PlayPage) && GameManager.Instance.State == GameManager.STATE.CAN_INPUT);
        stage.Seconds(1);
        Assert.Equal(GameManager.STATE.CAN_INPUT, GameManager.Instance.State); // the tap on PLAY hasn't shot
        Assert.Single(GameManager.Instance.currentLevelData!.tiles, tile => tile.type == COINADD);
        GameManager.Instance.OnClickHammer();
        stage.Until(() => GameManager.Instance.State == GameManager.STATE.CAN_INPUT);
        // Loops over a copy, because removing a block may change the list during the loop.
        foreach (var block in GameManager.Instance.RemoveBlocks.ToArray()) block.RemoveBlock(false);
        GameManager.Instance.CheckGameState(0);
        stage.Until(() => GameFlow.Page == nameof(EditPage) && !PageManager.IsChanging);
        Assert.Contains(World.All<Label>(), label => label.Text.StartsWith("Won in "));
        // The won test game must neither pay coins nor move the player on from the first level.
        Assert.Equal((coins, 0), (Wallet.GetItemCount("coin"), Root.Data.gameData.record.currentLevelIndex));

        // The unsaved block is still on the board after the game, and undo still works on it.
        Assert.Equal(COINADD, Row(14).ElementAt(7));
        PressAtOnce(Key.Control, Key.Z);
        Assert.Empty(new LevelPacker(Resources.Made).Pack());
        Root.Reload();
        // Distinct keeps the order of first appearance: the normal blocks are in row 12, and the
        // key and the coin block follow in row 13.
        Assert.Equal([NORMAL, KEY, COINADD],
            Root.Data.pack[count].tiles.Select(tile => tile.type).Distinct().Where(type => type is not (NONE or LOCK)));
        Assert.Equal(1, Root.Data.pack[count].tiles.Count(tile => tile.type == COINADD));

        // The other parts of the game know the new level, too.
        Assert.True(UpdatePopup.CheckUpdatePopup());
        var bots = new Backends.Bots();
        Assert.Equal(count + 1, bots.LastLevel);
    }
}
