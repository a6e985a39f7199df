namespace Zephra;

/// <summary>
/// The editor's panel with the level's settings, the board's size, the rules that the level breaks, and the tool that merges levels.
/// </summary>
public sealed class EditorLevelPanel
{
    readonly EditorLevel level;
    readonly Action<string?> edited;
    readonly InputField author, balls, reward, star1, star2, star3, width, height, visible, row, merging;
    readonly Label type;
    readonly (Picture Sign, LevelFaultKind Kind)[] checks;

    /// <summary>The board whose size the fields have shown last, and that size.</summary>
    (int Board, int Width, int Height, int VisibleHeight) shown;

    /// <summary>
    /// Builds the panel with its left edge at `x`. After each edit, `edited` is called with null, or with the reason if the edit was
    /// refused. `merge` is called with the numbers of the levels to merge.
    /// </summary>
    public EditorLevelPanel(SceneObject on, float x, EditorLevel level, Action<string?> edited, Action<int[]> merge)
    {
        this.level = level;
        this.edited = edited;

        var numbers = on.EditPanel("LEVEL", x, 74, 292, 254);
        numbers.Words("Author", 16, 38, 80);
        author = numbers.EditField("author", 100, 32, 176, text => Set(details => details with { Author = text }));
        numbers.Words("Type", 16, 82, 80);
        var typeButton = numbers.EditButton("type", " ", 100, 76, 176,
            () => Set(details => details with { Type = (LevelType)(((int)details.Type + 1) % 3) }), "ic_replay");
        typeButton.Owner.Get<Plate>()!.Face = Tone.Azure.Shade;
        type = typeButton.Caption;
        numbers.Words("Balls", 16, 126, 80);
        balls = numbers.NumberField("balls", 100, 120, 84, count => Set(details => details with { BallCount = count }), "obj_ball");
        reward = numbers.NumberField("reward", 192, 120, 84, count => Set(details => details with { Reward = count }), "icon_ruby");
        star1 = Stars(1, (details, score) => details with { Star1 = score });
        star2 = Stars(2, (details, score) => details with { Star2 = score });
        star3 = Stars(3, (details, score) => details with { Star3 = score });

        var board = on.EditPanel("BOARD", x, 340, 292, 330);
        width = Size("Width", 16);
        height = Size("Height", 104);
        visible = Size("Visible", 192);
        board.EditButton("changeBoard", "Change board", 16, 106, 260,
            () => Resize((columns, rows, rowsInView) => SetBoard(() => level.Board.ChangeBoard(columns, rows, rowsInView))), "ic_grid");
        board.EditLine(156);
        board.Words("Bottom row", 16, 174, 120);
        board.EditButton("addUnderLine", "", 188, 168, 42, () => ChangeRows(1, level.Board.AddUnderLine), "ic_row_add_low");
        board.EditButton("removeUnderLine", "", 234, 168, 42, () => ChangeRows(-1, level.Board.RemoveUnderLine), "ic_row_remove_low");
        board.Words("Row", 16, 218, 80);
        row = board.NumberField("row", 100, 212, 80, _ => edited(null));
        row.Value = "1";
        board.EditButton("addLine", "", 188, 212, 42, () => ChangeRows(1, () => level.Board.AddLine(Row)), "ic_row_add");
        board.EditButton("removeLine", "", 234, 212, 42, () => ChangeRows(-1, () => level.Board.RemoveLine(Row)), "ic_row_remove");
        board.EditLine(262);
        board.Words("Life of all", 16, 282, 120);
        board.NumberField("life", 188, 276, 88, life => SetBoard(() => level.Board.ChangeAllLife(life))).Value = "10";

        var rules = on.EditPanel("CHECKS", x, 682, 292, 156);
        (string Text, LevelFaultKind Kind)[] lines =
        [
            ("Life below 500", LevelFaultKind.OverLife), ("Fixed blocks in view", LevelFaultKind.Unmovable),
            ("Locks have their key", LevelFaultKind.NoKey), ("Can be played", LevelFaultKind.Other),
        ];
        checks = [.. lines.Select((line, i) =>
        {
            rules.Words(line.Text, 52, 34 + 29 * i, 230, color: new(0xFFE4DCFF));
            return (rules.Picture("ui_ok", 18, 34 + 29 * i, 24, 24), line.Kind);
        })];

        var tool = on.EditPanel("MERGE LEVELS", x, 850, 292, 138);
        merging = tool.EditField("merge", 16, 36, 260, text =>
        {
            int[] parts = [.. text.Split(',').Select(part => int.TryParse(part, out int number) ? number : 0).Where(number => number > 0)];
            if (text.Contains(',') && parts.Length > 0) merge(parts);
            else edited("Write the numbers of some levels, such as 70, 71.");
        }, glyph: "ic_merge");
        tool.Words("stacks them on a new board,", 16, 80, 264, 14.5f);
        tool.Words("the first one at the bottom", 16, 100, 264, 14.5f);

        InputField Stars(int count, Func<EditorDetails, int, EditorDetails> set)
        {
            float left = 16 + 88 * (count - 1);
            for (int i = 0; i < count; i++) numbers.Picture("img_star_on", left + 42 - 9.5f * count - 1.5f + 19 * i, 172, 22, 22);
            return numbers.NumberField($"star{count}", left, 200, 84, score => Set(details => set(details, score)));
        }

        InputField Size(string name, float left)
        {
            board.Words(name, left, 36, 84, 14.5f, align: 0.5f);
            return board.NumberField(name, left, 60, 84, _ =>
            {
                // Only the visible rows change at once. "Change board" applies another width or height, with them.
                if (!IsSizePending) Resize((_, _, rowsInView) => SetBoard(() => level.Board.ShowRows(rowsInView)));
            });
        }
    }

    int Row => Math.Clamp(int.TryParse(row.Value, out int number) ? number : 1, 1, level.Board.Height) - 1;

    void Set(Func<EditorDetails, EditorDetails> change) => SetBoard(() => level.Board.ChangeDetails(change));

    void SetBoard(Action change)
    {
        change();
        edited(null);
    }

    // ---- The board's size ----

    /// <summary>Whether another width or height was typed and not yet applied.</summary>
    public bool IsSizePending => width.Value != $"{level.Board.Width}" || height.Value != $"{level.Board.Height}";

    /// <summary>Makes a board of the typed size, if that is a valid one.</summary>
    public void Resize(Action<int, int, int> make)
    {
        _ = int.TryParse(width.Value, out int columns);
        _ = int.TryParse(height.Value, out int rows);
        _ = int.TryParse(visible.Value, out int rowsInView);
        if (LevelRules.RefuseSize(columns, rows) is { } refusal) edited(refusal);
        else make(columns, rows, rowsInView);
    }

    void ChangeRows(int by, Action change)
    {
        if (LevelRules.RefuseSize(level.Board.Width, level.Board.Height + by) is { } refusal) edited(refusal);
        else SetBoard(change);
    }

    // ---- Display ----

    /// <summary>Empties the field for merging levels. After a wrong number, the text stays there to be corrected.</summary>
    public void ForgetMerge() => merging.SetQuietly("");

    public void Refresh(LevelFault[] faults)
    {
        var data = level.Board.ToLevel();
        author.SetQuietly(data.author);
        type.Text = $"{data.type}";
        (InputField Field, int Value)[] numbers =
        [
            (balls, data.ballCount), (reward, data.reward), (star1, data.star1), (star2, data.star2), (star3, data.star3),
            (row, Row + 1),
        ];
        foreach (var (field, value) in numbers) field.SetQuietly($"{value}");
        // A typed size stays until "Change board" applies it, whatever is edited before.
        bool isOther = shown.Board != level.Board.OpenedCount;
        if (isOther) ForgetMerge();
        if (isOther || shown.Width != data.width) width.SetQuietly($"{data.width}");
        if (isOther || shown.Height != data.height) height.SetQuietly($"{data.height}");
        if (!IsSizePending || shown.VisibleHeight != data.visibleHeight) visible.SetQuietly($"{data.visibleHeight}");
        shown = (level.Board.OpenedCount, data.width, data.height, data.visibleHeight);
        foreach (var (sign, kind) in checks) sign.Name = Array.Exists(faults, fault => fault.Kind == kind) ? "icon_warning" : "ui_ok";
    }
}
