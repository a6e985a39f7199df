/*
 * Builds the form from which a solver run is started, and mirrors the run's state, which
 * SolverManager holds. The constructor lays out the controls, and OnEnabled fills empty ones with
 * defaults. OnClickSolve turns the inputs into a SolverSetting and hands it over. From then on
 * nothing is pushed to the view: OnFrame compares the run's state with what was last shown, and
 * ShowRun redraws buttons, progress and table only when they differ.
 */
using SkiaSharp;

namespace Zephra;

/// <summary>The cheat pad's tab for the solver: starts and stops a run, and shows its progress. The settings are saved.</summary>
public sealed class SolverView : Component, IFrame
{
    const float Left = PadLook.Margin, Wide = PadLook.Width - 2 * PadLook.Margin, TableTop = 654, RowHeight = 44;

    /// <summary>The number of the solver's next run.</summary>
    static readonly Kept<int> nextJob = new("SolverJobNumber", 1) { StaysHere = true };

    /// <summary>
    /// Right edges of the columns, measured from the table's left side. Titles are 100 wide and
    /// cells 90, so each subtracts its own width to end at the same place: for 162, a title begins
    /// at 62 and a cell at 72.
    /// </summary>
    static readonly float[] columnEnds = [68, 162, 232, 304, 370, 440, 510, 586, 650];
    static readonly SKColor evenRow = new(0xFF241B5C), oddRow = new(0xFF1E1650), yes = new(0xFF8DF0B8), no = new(0xFFFF9A7A),
        quiet = new(0xFF7C6CC0);

    /// <summary>
    /// Read once when the view is built, so a SheetHeader set later doesn't show in it. BuildRow
    /// also picks the cells' colors by these texts.
    /// </summary>
    readonly string[] titles = SolverManager.SheetHeader?.GetValue() ?? [];
    readonly InputField date, jobNumber, customLabel, operatorName, levels, playCount;
    readonly Toggle randomMode, advanceAfterWinning;
    readonly Slider randomModeCount, allowedMoveMultiplier, timeScale;
    readonly Button solveButton, stopButton;
    readonly Label sheetName, progressText, progressCount;
    readonly SceneObject progress, rows = new("rows", Wide);
    readonly TableView table;
    (bool IsActive, int Results) shown;

    SolverView(SceneObject view)
    {
        date = Named("Date", 30, 150);
        jobNumber = Named("Job", 190, 80);
        jobNumber.Ended = UpdateJobNumber;
        customLabel = Named("Label", 280, 200, "Solver.label");
        operatorName = Named("Operator", 490, 200, "Solver.operator");
        sheetName = view.PadText("", 34, 186, 650, 32, 20, new(0xFF9FC9FF));
        levels = Field("Levels", 226, 500, "Solver.levels");
        playCount = Field("Plays per level", 282, 80, "Solver.playCount");
        advanceAfterWinning = view.PadToggle("Next level after a win", 300, 292, "Solver.advance", width: 380);
        randomMode = view.PadToggle("Random", 34, 348, "Solver.random");
        randomModeCount = view.PadSlider("random levels", 190, 356, 1, 100, "'x'0", "Solver.randomCount");
        allowedMoveMultiplier = Slider("Balls", 406, 0.5f, 4, "'x'0.0", "Solver.balls", 1);
        timeScale = Slider("Time scale", 456, 1, 20, "'x'0", "Solver.timeScale", 2);
        // SetTimeScale ignores changes while no run is active, so OnClickSolve has to pass the
        // slider's value again.
        timeScale.Changed += SolverManager.SetTimeScale;
        solveButton = view.PadButton("Solve", Left, 494, 326, 60, OnClickSolve, 20);
        stopButton = view.PadButton("Stop", 364, 494, 326, 60, SolverManager.StopSolver, 20);

        var track = view.Plate("progress", Left, 572, Wide, 40, PadLook.Hollow, PadLook.Edge);
        // Has no size yet, as ShowRun sets its width from the finished levels.
        progress = track.Plate("done", 0, 0, 0, 0, PadLook.ChosenFace, PadLook.ChosenFace, 10);
        progressText = track.PadText("", 16, 0, 460, 40);
        progressCount = track.PadText("", 476, 0, 168, 40, align: 1);
        for (int i = 0; i < Math.Min(titles.Length, columnEnds.Length); i++)
            view.PadText(titles[i], Left + columnEnds[i] - 100, 624, 100, 24, 17, PadLook.Quiet, 1);
        view.Plate("line", Left, 652, Wide, 2, PadLook.Edge, PadLook.Edge, 0);
        table = view.Put(new("table") { new Clip(), rows }, Left, TableTop, Wide, PadLook.Height - TableTop).Add(new TableView(rows));
        table.OnGetTotalCellItemCount += () => SolverManager.Results.Count;
        table.OnGetCellItemSize += _ => new(Wide, RowHeight);
        table.OnGetCellItem += BuildRow;
        view.Add(this);

        InputField Named(string name, float x, float width, string key = "")
        {
            view.PadText(name, x + 4, 102, width, 28, 17, PadLook.Quiet);
            return view.PadField(name, x, 130, width, key, 48);
        }

        InputField Field(string name, float y, float width, string key)
        {
            view.PadText(name, 34, y, 150, 48, color: PadLook.Quiet);
            return view.PadField(name, 190, y, width, key, 48);
        }

        Slider Slider(string name, float y, float min, float max, string format, string key, float usual)
        {
            view.PadText(name, 34, y - 9, 150, 30, color: PadLook.Quiet);
            var slider = view.PadSlider(name, 190, y, min, max, format, key);
            slider.Value = usual;
            return slider;
        }
    }

    public static SceneObject Build() => new SolverView(new("Solver")).Owner;

    /// <summary>
    /// Only empty fields get defaults, so earlier entries survive, but the job number is always
    /// taken from the saved counter. ShowRun catches up with what happened while the tab was
    /// disabled.
    /// </summary>
    protected override void OnEnabled()
    {
        if (date.Value == "") date.Value = $"{Clock.Now:yyyyMMdd}";
        if (levels.Value == "") levels.Value = $"1-{SolverManager.GetLastLevelIndex()}";
        if (playCount.Value == "") playCount.Value = "1";
        jobNumber.Value = $"{nextJob.Value}";
        ShowRun();
    }

    /// <summary>Updates the sheet's name while the developer types, and the buttons when the run ends by itself.</summary>
    public void OnFrame()
    {
        // Frozen during a run, so the name on display stays that of the sheet being written. The
        // separators are always part of it, so it isn't blank even if all four fields are.
        if (!SolverManager.IsActive) sheetName.Text = $"{date.Value}#{jobNumber.Value}&{customLabel.Value}@{operatorName.Value}";
        if (shown != (SolverManager.IsActive, SolverManager.Results.Count)) ShowRun();
    }

    void OnClickSolve()
    {
        foreach (var element in Owner.All<CheatPadElement>()) element.Save();
        // A play count that isn't a number becomes 1. With 0 or less, a level is still played
        // once, because SolverManager compares the count only after a play.
        SolverManager.StartSolver(new(sheetName.Text, levels.Value, randomMode.Value, (int)randomModeCount.Value, advanceAfterWinning.Value,
            int.TryParse(playCount.Value, out int plays) ? plays : 1, allowedMoveMultiplier.Value));
        // Must come after StartSolver, which resets the scale to 1 and makes the run active.
        SolverManager.SetTimeScale(timeScale.Value);
        nextJob.Value++;
    }

    static void UpdateJobNumber(string text)
    {
        // Text that isn't a number leaves the counter alone, though it still appears in the
        // sheet's name.
        if (int.TryParse(text, out int job)) nextJob.Value = job;
    }

    void ShowRun()
    {
        bool isActive = SolverManager.IsActive;
        var results = SolverManager.Results;
        shown = (isActive, results.Count);
        // Locks everything first, then makes exceptions for the two controls that are needed
        // during a run, so this order matters.
        foreach (var element in Owner.All<CheatPadElement>()) element.Interactable = !isActive;
        timeScale.Get<CheatPadElement>()!.Interactable = true;
        stopButton.Get<CheatPadElement>()!.Interactable = isActive;
        if (isActive) stopButton.Paint(PadLook.Stop, PadLook.StopEdge);
        else stopButton.Paint(PadLook.Face, PadLook.Edge);
        if (isActive) solveButton.Paint(PadLook.Face, PadLook.Edge);
        else solveButton.Paint(PadLook.Go, PadLook.GoEdge);

        int done = SolverManager.FinishedLevelCount, all = SolverManager.TotalLevelCount;
        progress.Active = done > 0;
        // Wide is a float, so the division keeps its fraction: 3 of 12 levels fill a quarter of
        // the track, less a margin of 2 on each side.
        if (done > 0) progress.Parent!.Put(progress, 2, 2, (Wide - 4) * done / all, 36);
        string summary = all > 0 ? $"{done} levels, {results.Count} plays" : "";
        // playCount holds finished plays, so the one in progress is one more.
        progressText.Text = isActive
            ? $"Level {SolverManager.CurrentLevelIndex}, play {SolverManager.playCount + 1} of {SolverManager.PlaysPerLevel}" : summary;
        progressCount.Text = all > 0 ? $"{done} / {all}" : "";
        table.RefreshAll();
    }

    /// <summary>Builds a row of the table. The newest result comes first.</summary>
    SceneObject BuildRow(int index)
    {
        // Index 0 gives ^1, the last result. The table's item count is Results.Count, which keeps
        // the index in range.
        string[] cells = SolverManager.Results[^(index + 1)].GetValue();
        var row = new SceneObject("row", Wide, RowHeight);
        var face = index % 2 == 0 ? evenRow : oddRow;
        row.Add(new Plate(face, face, 0));
        // Rows may have more values than there are columns: of the 15 in a Match3SolverResult, the
        // first nine are shown.
        for (int i = 0; i < Math.Min(cells.Length, columnEnds.Length); i++)
        {
            // A cell without a title gets null here and falls through to white, as does a "Key"
            // cell that is "True".
            var color = titles.ElementAtOrDefault(i) switch
            {
                "Cleared" => cells[i] == "True" ? yes : no,
                "Key" when cells[i] == "False" => quiet,
                _ => SKColors.White,
            };
            row.PadText(cells[i], columnEnds[i] - 90, 0, 90, RowHeight, color: color, align: 1);
        }
        rows.Add(row);
        return row;
    }
}
