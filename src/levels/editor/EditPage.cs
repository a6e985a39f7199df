using SkiaSharp;

namespace Zephra;

/// <summary>The level editor. It edits the files from which the game is built.</summary>
public sealed class EditPage : PageHandler
{
    /// <summary>
    /// The distance of the board from each edge of the screen, in units of the <see cref="EditorScreen"/>. The panels take up this space.
    /// </summary>
    const float BoardLeft = 312, BoardTop = 74, BoardRight = 616, BoardBottom = 12;

    const float NoteSeconds = 6;

    /// <summary>The time for which the result of a trial is shown, as it helps to choose the scores.</summary>
    const float ResultSeconds = 60;

    /// <summary>The time for which Escape and clicks on the board are ignored after a trial: they were meant for the game.</summary>
    const double WakeSeconds = 0.6;

    readonly EditorLevel level = new();
    readonly EditorBoardView board;
    readonly EditorBrush brush;
    readonly EditorPalette palette;
    readonly EditorLevelPanel levelPanel;
    readonly EditorStatisticsPanel statistics;
    readonly InputField number, folder;
    readonly Label note;

    /// <summary>Whether the next edit hides the note. It doesn't hide the result of a trial.</summary>
    bool endsWithEdit;

    public EditPage()
    {
        var screen = EditorScreen.Build(nameof(EditPage));
        screen.Add(new Background());
        screen.EditButton("btnLeave", "", 12, 12, 48, LeaveEditor, "ic_exit", 48);
        screen.EditButton("btnPrev", "", 76, 12, 44, () => Go(level.Number - 1), "ic_back", 48);
        number = screen.NumberField("number", 126, 12, 84, number =>
        {
            if (number != level.Number) Go(number);
        }, height: 48);
        screen.EditButton("btnNext", "", 216, 12, 44, () =>
        {
            if (level.Number != level.Folder.Count) Go(Math.Min(level.Number + 1, level.Folder.Count));
        }, "ic_next", 48);
        folder = screen.EditField("folder", 276, 12, 520, OpenFolder, glyph: "ic_folder", height: 48);
        screen.EditButton("btnLoad", "Load", 808, 12, 112, () => Go(level.Number), "ic_replay", 48);
        screen.EditButton("btnNew", "New level", 930, 12, 146, () => New().Forget(), "ic_plus", 48);

        palette = new(screen, Choose);
        var panel = screen.Plate("board", 0, 0, 0, 0, new(0xFF201656), EditorLook.Line, 14);
        panel.Anchors = Anchors.Fill;
        panel.Offset = new((BoardLeft - BoardRight) / 2, (BoardBottom - BoardTop) / 2);
        panel.Grow = new(-BoardLeft - BoardRight, -BoardBottom - BoardTop);
        board = new(panel, level.Board) { Edited = OnEdited };
        brush = new(board, level.Board) { Picked = () => Choose(brush!.SelectType) };
        note = Note(panel);
        AddScrollButton(panel, "ic_up", 78, 1);
        AddScrollButton(panel, "ic_down", 32, -1);

        var right = screen.Put(new("right"), 0, 0, BoardRight, EditorScreen.Height);
        right.Anchors = Anchors.At(1, 1);
        right.Offset = new(-BoardRight / 2, -EditorScreen.Height / 2);
        TopButton("btnSave", "SAVE", 316, Tone.Azure, "ic_save", () => Save().Forget());
        TopButton("btnPlay", "PLAY", 466, Tone.Leaf, "ic_play", Play);
        levelPanel = new(right, 12, level, OnEdited, numbers => Merge(numbers).Forget());
        statistics = new(right, 316);
        _ = new EditorBatchPanel(right, 316, Export, (text, change) => ChangeAll(text, change).Forget());
        screen.Add(this);
        Choose(TileType.NORMAL);

        void TopButton(string name, string text, float x, Tone tone, string glyph, Action tapped) =>
            right.Button(name, "", x, 8, 138, 56, 22, tone, _ => tapped(), glyph).Caption.Text = text;
    }

    /// <summary>Whether the files from which the game is built are there. Players don't have them.</summary>
    public static bool CanOpen => Directory.Exists(BinaryHelper.GetRoot());

    internal EditorManager Board => level.Board;

    /// <summary>Opens the editor. Its page is built only now, since players never see it.</summary>
    public static void Open()
    {
        if (World.Find<EditPage>(withInactive: true) == null)
            new SceneObject("editor") { new PageParent(), new EditPage().Owner }.SetParent(null);
        PageManager.Change(nameof(EditPage));
    }

    /// <summary>Returns the part of an editor screen in which the board is.</summary>
    internal static SKRect BoardIn(SKRect screen) =>
        new(screen.Left + BoardLeft, screen.Top + BoardTop, screen.Right - BoardRight, screen.Bottom - BoardBottom);

    static Label Note(SceneObject panel)
    {
        var plate = panel.Plate("note", 0, 0, 620, 44, PadLook.Hollow, PadLook.Bright);
        plate.Anchors = Anchors.TopCenter;
        plate.Offset = new(0, -34);
        plate.Get<Plate>()!.TakesPointer = false; // the author may go on with the row below it
        plate.Active = false;
        return plate.PadText("", 16, 0, 588, 42, 17, align: 0.5f, lines: 2);
    }

    void AddScrollButton(SceneObject panel, string glyph, float up, int way)
    {
        var button = panel.EditButton(glyph, "", 0, 0, 40, () => board.Scroll.OnWheel(new(0, way)), glyph, 40).Owner;
        button.Anchors = Anchors.At(1, 0);
        button.Offset = new(-32, up);
    }

    // ---- Opening and closing ----

    /// <summary>Shows the level. If the user has just tried it, the parameter is the result, which is shown, too.</summary>
    public override void OnWillEnter(object? param)
    {
        CheatPadManager.ActivateGestureDetector(false); // holding the right mouse button clears tiles here, and mustn't open the cheat pad
        ShowNote(param is string result && level.IsChanged ? $"{result} It was played as it was saved last." : param as string,
            endsWithEdit: false);
        if (!level.IsChanged) Try(level.Reload);
        Refresh();
    }

    public override void OnDidEnter(object? param) => brush.WakesAt = Clock.SinceStart + WakeSeconds;

    public override void OnWillLeave() => CheatPadManager.ActivateGestureDetector(true);

    // The editor also asks about unsaved changes while the level is being tried.
    protected override void OnCreated() => App.MayQuit += MayQuit;
    protected override void OnDestroyed() => App.MayQuit -= MayQuit;

    bool MayQuit()
    {
        Focus.Current = null; // takes over what was typed
        if (level.IsChanged) Leave(App.Quit).Forget();
        return !level.IsChanged;
    }

    public override void OnEscape()
    {
        if (!PageManager.IsChanging && PopupManager.CurrentPopup == null && brush.IsAwake) LeaveEditor();
    }

    /// <summary>Leads to the lobby, or ends a program that was started for the editor alone.</summary>
    void LeaveEditor()
    {
        bool hasLobby = World.Find<MainPage>(withInactive: true) != null;
        Leave(hasLobby ? () => PageManager.Change(nameof(MainPage)) : App.Quit).Forget();
    }

    async Task Leave(Action leave)
    {
        if (!await MayLose()) return;
        level.IsChanged = false;
        leave();
    }

    /// <summary>If there are unsaved changes, asks the user whether they may be lost. Returns false if they may not.</summary>
    async Task<bool> MayLose()
    {
        brush.SpendPress(); // a click on the board may have led here by ending the input of a number
        ShowNote(null);
        return !level.IsChanged
            || await EditorErrorPopup.Open("Not saved yet", $"Level {level.Number} has changed.\nWhat isn't saved is lost.", "DISCARD");
    }

    // ---- Display ----

    void Choose(TileType type)
    {
        brush.SelectType = type;
        palette.Show(type);
    }

    /// <summary>Updates the page after an edit. If the edit was refused, the level is unchanged, and the user is told why.</summary>
    void OnEdited(string? refusal)
    {
        if (refusal != null || endsWithEdit) ShowNote(refusal);
        Refresh();
    }

    internal void Refresh()
    {
        var faults = level.GetFaults();
        number.SetQuietly($"{level.Number}");
        folder.SetQuietly($"levels/{level.Folder.Name}/");
        board.Refresh();
        board.Faulty = faults.Where(fault => fault.Kind != LevelFaultKind.Other).Select(fault => fault.Cell).ToHashSet();
        levelPanel.Refresh(faults);
        statistics.Refresh(level.Board);
    }

    void ShowNote(string? text, bool endsWithEdit = true)
    {
        this.endsWithEdit = endsWithEdit;
        var plate = note.Owner.Parent!;
        plate.Active = text != null;
        if (text == null) return;
        note.Text = text;
        Tween.Kill(plate);
        new Sequence().Wait(endsWithEdit ? NoteSeconds : ResultSeconds).Then(() => plate.Active = false).On(plate);
    }

    // ---- Files ----

    /// <summary>Shows an error if a file can't be read or written. Returns whether all went well.</summary>
    bool Try(Action work)
    {
        try
        {
            work();
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            ShowNote(e.Message);
            return false;
        }
    }

    void Go(int number)
    {
        if (number > 0) Load(number).Forget();
        else Refresh();
    }

    async Task Load(int number)
    {
        if (await MayLose()) Try(() => level.Load(number));
        Refresh();
    }

    void OpenFolder(string path)
    {
        string name = path.Split('/', StringSplitOptions.RemoveEmptyEntries).LastOrDefault("");
        if (name == level.Folder.Name) Refresh();
        else if (LevelFolder.Names.Contains(name)) Open(name).Forget();
        else
        {
            ShowNote($"There is no such folder. There are {string.Join(", ", LevelFolder.Names)}.");
            Refresh();
        }

        async Task Open(string name)
        {
            if (await MayLose())
            {
                level.Folder = new(name);
                Try(() => level.Load(1));
            }
            Refresh();
        }
    }

    async Task New()
    {
        if (await MayLose()) levelPanel.Resize(level.New);
        Refresh();
    }

    async Task Merge(int[] numbers)
    {
        if (await MayLose()) Try(() => ShowNote(level.Merge(numbers)));
        else levelPanel.ForgetMerge();
        Refresh();
    }

    /// <summary>Returns whether the board has the size that is written in the size fields. If it hasn't, tells the user so.</summary>
    async Task<bool> ConfirmSize()
    {
        if (!levelPanel.IsSizePending) return true;
        ShowNote("The board hasn't got the size that you have written: press Change board first.");
        await EditorErrorPopup.Open("message",
            "먼저 Change Board 버튼을 클릭하여,\n입력한 width height 과 실제 보드 사이즈를\n동기화시킨 후 Save 해주세영~");
        return false;
    }

    /// <summary>
    /// Checks the level for faults that keep it from being saved. If there are any, a popup lists them, and the method returns false.
    /// </summary>
    async Task<bool> LevelClearCheck()
    {
        if (LevelCheck.Describe(level.GetFaults(), level.Board.ToLevel()) is not { } text) return true;
        foreach (string line in text.Split('\n')) Debugger.Info(line);
        await EditorErrorPopup.Open("Not saved yet", text);
        return false;
    }

    async Task Save()
    {
        ShowNote(null);
        if (!await ConfirmSize() || !await LevelClearCheck()) return;
        bool isNew = true; // also if the file can't be read any more
        Try(() => isNew = level.IsFileNew);
        if (isNew && !await EditorErrorPopup.Open("Not saved yet",
            $"Somebody else has written {level.Number}.txt.\nWhat they have changed is lost.", "REPLACE")) return;
        string fault = level.GetFaults().FirstOrDefault() is { } first ? $" The game can't use it yet: {first.Text}." : "";
        if (Try(level.Save)) ShowNote($"{level.Folder.Name}/{level.Number}.txt is saved.{fault}");
        Refresh();
    }

    /// <summary>Plays the level as it was saved last. Unsaved changes are still there afterwards.</summary>
    void Play()
    {
        LevelData? saved = null;
        if (!Try(() => saved = level.LoadForPlay())) return;
        if (saved == null) ShowNote($"There is no {level.Folder.Name}/{level.Number}.txt yet: save the level first.");
        else if (saved.ballCount < 1) ShowNote("Nobody can play without a ball.");
        else PageManager.Change(nameof(PlayPage), new PlayPage.PlayPageParam(saved, new TrialMode()));
    }

    // ---- All levels ----

    void Export()
    {
        string file = Path.Combine(BinaryHelper.GetRoot(), LevelSpreadsheet.File);
        var levels = Enumerable.Range(1, level.Folder.Count).Select(level.Folder.Read);
        if (Try(() => SafeFile.Write(file, LevelSpreadsheet.Write(levels)))) ShowNote($"Written: {file}");
    }

    async Task ChangeAll(string text, Action<LevelBatch> change)
    {
        if (!await MayLose() || !await EditorErrorPopup.Open("All levels", $"{text}\nTheir files are rewritten.", "GO ON")) return;
        bool isDone = Try(() => change(new(level.Folder)));
        if ((!level.Folder.Has(level.Number) || Try(() => level.Load(level.Number))) && isDone) ShowNote("Done.");
        Refresh();
    }

    sealed class Background : Drawable
    {
        protected override void Draw(SKCanvas canvas, SKRect box) => canvas.DrawColor(new(0xFF17113D));
    }
}
