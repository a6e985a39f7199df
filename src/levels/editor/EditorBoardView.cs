using System.Numerics;
using SkiaSharp;

namespace Zephra;

/// <summary>The level editor's board, which can be painted on. Beside each row stand its number and the life of its blocks.</summary>
public sealed class EditorBoardView : Drawable, IPaintable, IDraggable, IFrame
{
    /// <summary>The space around the tiles, in units of the <see cref="EditorScreen"/>.</summary>
    const float Left = 166, Right = 50, Top = 12, Bottom = 40;

    const float BrickScale = 0.64f, HiddenAlpha = 0.55f;
    const int LongLife = 100, StepsPerCell = 4;

    /// <summary>The time after which a cell on which the brush rests is painted again. A click is shorter.</summary>
    const double RestSeconds = 0.3;

    /// <summary>The distance between the centres of two neighbouring cells, in units of the <see cref="EditorScreen"/>.</summary>
    static readonly Vector2 pitch = new(49.98f, 42.84f);

    /// <summary>The size of a cell, in the same units.</summary>
    static readonly Vector2 cellSize = new(44, 35);

    static readonly SKPaint paint = new() { IsAntialias = true },
        ring = new() { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 3, Color = Tone.Vermilion.Light },
        freeEdge = new() { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 1.5f, Color = new(0x48E8371A) };

    static readonly SKColor free = new(0x12E8371A), covered = new(0x40B9B2DA), highlight = new(0x10FFFFFF);
    static readonly TextStyle columnStyle = new(14) { Color = EditorLook.Head }, markerStyle = new(16) { Color = new(0xFF0B3A50) };

    readonly EditorManager board;
    readonly SceneObject content = new("content");
    readonly List<(SceneObject Owner, InputField Life)> rows = [];
    readonly Dictionary<(int, TextStyle), Paragraph> numbers = [];
    readonly InputField tileLife;
    (int X, int Row) typedIn;

    /// <summary>The cells that were painted during this press.</summary>
    readonly HashSet<(int X, int Row)> painted = [];

    /// <summary>
    /// The cell that the brush has reached by this press, and the time at which it came there or painted it last, in seconds since the
    /// start.
    /// </summary>
    (Touch? Touch, int X, int Row, double Since) brush;

    float scale = 1, left = Left;

    /// <summary>The last press that has done its work, such as ending the typing of a block's life. It paints nothing.</summary>
    Touch? spent;

    /// <summary>The row whose life was typed last, or -1 if there was none.</summary>
    int typedRow = -1;

    public EditorBoardView(SceneObject panel, EditorManager board)
    {
        this.board = board;
        content.Pivot = new(0.5f, 0);
        content.Anchors = Anchors.BottomCenter;
        content.Add(this);
        var window = new SceneObject("board") { new Clip(12), content };
        Scroll = window.Add(new ScrollView(content));
        panel.Add(window);
        window.Anchors = Anchors.Fill;
        window.Offset = default;
        window.Grow = new(-4);
        tileLife = content.NumberField("tileLife", 0, 0, 54, ChangeTileLife, height: 35);
        tileLife.Ended += _ =>
        {
            tileLife.Owner.Active = false;
            SpendPress();
        };
        tileLife.Owner.Active = false;
    }

    public ScrollView Scroll { get; }

    /// <summary>The type that the brush paints.</summary>
    public TileType SelectType { get; set; } = TileType.NORMAL;

    /// <summary>The time until which clicks are ignored, in seconds since the start.</summary>
    public double WakesAt { get; set; }

    public bool IsAwake => Clock.SinceStart >= WakesAt;

    /// <summary>The indexes of cells that break a rule.</summary>
    public IReadOnlySet<int> Faulty { get; set; } = new HashSet<int>();

    /// <summary>Called after each edit. The text is the reason if the edit was refused, otherwise it's null.</summary>
    public Action<string?>? Edited { get; set; }

    /// <summary>Called when the user picks the brush's type from the board.</summary>
    public Action? Picked { get; set; }

    // ---- Layout ----

    /// <summary>Updates the row numbers and the fields for the rows' life.</summary>
    public void Refresh()
    {
        while (rows.Count > board.Height)
        {
            rows[^1].Owner.DestroyNow();
            rows.RemoveAt(rows.Count - 1);
        }
        while (rows.Count < board.Height) AddRow(rows.Count);
        for (int row = 0; row < rows.Count; row++) rows[row].Life.SetQuietly($"{board.GetLife(row)}");
    }

    void AddRow(int row)
    {
        var line = new SceneObject($"row {row + 1}", 118, 30);
        line.Words($"{row + 1}", 0, 3, 38, color: new(0xFFE4DCFF), align: 1);
        var life = line.NumberField("life", 50, 0, 54, value => Edit(() => board.ChangeLife(row, value)), height: 30);
        life.Selected += _ => typedRow = row;
        content.Add(line);
        rows.Add((line, life));
    }

    /// <summary>Centres the board in the panel, and shrinks it if it's too wide.</summary>
    void Arrange()
    {
        float width = content.Parent!.Width;
        scale = Math.Min(1, (width - Left - Right) / (board.Width * pitch.X));
        left = (width - Left - Right - board.Width * pitch.X * scale) / 2 + Left;
        var size = new Vector2(width, Top + Bottom + board.Height * pitch.Y * scale);
        if (content.Size != size)
        {
            content.Size = size;
            Scroll.Rate = Vector2.Clamp(Scroll.Rate, default, Vector2.One); // otherwise a lower board would glide down under the brush
        }
        for (int row = 0; row < rows.Count; row++)
        {
            var line = rows[row].Owner;
            line.Anchors = Anchors.At(0, 0);
            line.Offset = new(left - Left + 80, Bottom + (row + 0.5f) * pitch.Y * scale);
        }
    }

    /// <summary>
    /// Returns the centre of a block, measured from the content's lower left corner. The block begins at this cell, and is `span` cells
    /// wide and high.
    /// </summary>
    Vector2 Middle(int x, int row, int span = 1) =>
        new Vector2(left, Bottom) + (new Vector2(x, row) + new Vector2(span / 2f)) * pitch * scale;

    /// <summary>Returns the cell at a position in the world, or null if there's none, or if it's scrolled out of view.</summary>
    (int X, int Row)? CellAt(Vector2 inWorld)
    {
        var place = InCells(inWorld);
        var (x, row) = ((int)MathF.Floor(place.X), (int)MathF.Floor(place.Y));
        return Scroll.Owner.Covers(inWorld) && x >= 0 && row >= 0 && x < board.Width && row < board.Height ? (x, row) : null;
    }

    /// <summary>Whether a position is where four cells meet.</summary>
    bool IsAtCorner(Vector2 inWorld)
    {
        var place = InCells(inWorld);
        var fromMiddle = Vector2.Abs(place - new Vector2(MathF.Floor(place.X) + 0.5f, MathF.Floor(place.Y) + 0.5f)) * pitch;
        return fromMiddle.X > cellSize.X / 2 && fromMiddle.Y > cellSize.Y / 2;
    }

    /// <summary>The cell under the pointer, or null.</summary>
    (int X, int Row)? Hovered => Pointer.ObjectAt(Pointer.Position) == content ? CellAt(Pointer.Position) : null;

    Vector2 InCells(Vector2 inWorld) => (content.FromWorld(inWorld) - content.Corner - new Vector2(left, Bottom)) / pitch / scale;

    // ---- Mouse and keyboard ----

    protected override void OnEnabled() => Focus.UnusedKey = OnKey;
    protected override void OnDisabled() => Focus.UnusedKey = null;

    /// <summary>Undoes, slides or turns the block under the pointer, or goes on to another row's life.</summary>
    bool OnKey(Key key)
    {
        if (PopupManager.CurrentPopup != null) return false;
        if (key is Key.Z or Key.Y && Keyboard.IsDown(Key.Control))
        {
            Focus.Current = null; // nothing was typed in the field
            Edit(key == Key.Y || Keyboard.IsDown(Key.Shift) ? board.Redo : board.Undo);
            return true;
        }
        if (key is Key.Tab or Key.Up or Key.Down)
        {
            if (Focus.Current is Control control && !control.Owner.IsPartOf(content)) return false;
            GoToRow(typedRow + (key == Key.Down || key == Key.Tab && Keyboard.IsDown(Key.Shift) ? -1 : 1));
            return true;
        }
        if (Hovered is not var (x, row) || board[x, row].IsFree) return false;
        if (key is Key.OpenBracket or Key.CloseBracket) Edit(() => board.Slide(x, row, key == Key.OpenBracket ? -1 : 1));
        else if (key is Key.Q or Key.W) Edit(() => board.Turn(x, row, key == Key.Q ? -1 : 1));
        else return false;
        return true;
    }

    /// <summary>Goes to the field for a row's life, or to that of the nearest row.</summary>
    void GoToRow(int row)
    {
        Focus.Current = null; // the last row's field gets the focus again, and selects its number
        var (line, life) = rows[Math.Clamp(row, 0, rows.Count - 1)];
        Scroll.Reveal(line);
        FocusOn(life);
    }

    static void FocusOn(InputField field)
    {
        Focus.Current = field;
        Focus.Notice();
    }

    public void OnFrame()
    {
        Arrange();
        if (Pointer.IsDown && brush.Touch is { } touch && touch == Pointer.LastTouch && touch != spent
            && Hovered == (brush.X, brush.Row) && Clock.SinceStart >= brush.Since + RestSeconds) Paint(brush.X, brush.Row, touch);
    }

    /// <summary>Keeps the current press from painting, as it has another effect.</summary>
    public void SpendPress() => spent = Pointer.LastTouch;

    public void OnStrokeStart(Touch touch)
    {
        Scroll.Stop(); // otherwise the next rows would glide under the pointer
        painted.Clear();
        if (touch.Button != PointerButton.Primary)
        {
            int opened = board.OpenedCount;
            Focus.Current = null; // takes over what was typed, as the primary button does by itself
            if (board.OpenedCount != opened || PopupManager.CurrentPopup != null) spent = touch;
        }
        if (!IsAwake || PopupManager.IsClickForClosedPopup) spent = touch;
        var button = ButtonOf(touch);
        if (touch == spent || CellAt(touch.PressedAt) is not var (x, row)) return;
        if (button != PointerButton.Primary && board[x, row].IsFree && board.IsCovered(x, row))
            Edited?.Invoke("A larger block covers this cell: click on its lower left corner.");
        else if (button == PointerButton.Middle && !board[x, row].IsFree) OpenTileLife(x, row);
        else OnStroke(touch, touch.PressedAt);
    }

    /// <summary>Paints or empties all cells along the pointer's path. A fast pointer would otherwise skip cells.</summary>
    public void OnStroke(Touch touch, Vector2 from)
    {
        if (touch == spent) return;
        int steps = 1 + (int)(StepsPerCell * Vector2.Distance(InCells(from), InCells(touch.Position)));
        for (int i = 0; i <= steps; i++)
        {
            var place = Vector2.Lerp(from, touch.Position, (float)i / steps);
            if (CellAt(place) is not var (x, row) || from != touch.Position && IsAtCorner(place)) // a diagonal stroke cuts corners
                brush = default;
            else if (ButtonOf(touch) == PointerButton.Primary)
            {
                if ((brush.Touch, brush.X, brush.Row) != (touch, x, row)) brush = (touch, x, row, Clock.SinceStart);
                if (!painted.Contains((x, row))) Paint(x, row, touch);
            }
            else if (ButtonOf(touch) == PointerButton.Secondary && !board[x, row].IsFree)
                Edit(() => board.ChangeType(x, row, TileType.NONE, touch));
        }
    }

    static PointerButton ButtonOf(Touch touch) => touch.Button == PointerButton.Primary ? MobileInput.MouseButtonIndex : touch.Button;

    /// <summary>Paints a cell or, with Ctrl, picks its type for the brush.</summary>
    void Paint(int x, int row, Touch touch)
    {
        painted.Add((x, row));
        brush.Since = Clock.SinceStart;
        if (Keyboard.IsDown(Key.Control))
        {
            SelectType = board[x, row].IsFree ? SelectType : board[x, row].Type;
            SpendPress();
            Picked?.Invoke();
        }
        else Edit(() => board.Paint(x, row, SelectType, touch));
    }

    /// <summary>Makes an edit that is never refused.</summary>
    void Edit(Action edit) => Edit(() =>
    {
        edit();
        return null;
    });

    void Edit(Func<string?> edit)
    {
        string? refusal = edit();
        Refresh();
        Edited?.Invoke(refusal);
    }

    void OpenTileLife(int x, int row)
    {
        typedIn = (x, row);
        typedRow = row;
        var field = tileLife.Owner;
        field.Active = true;
        field.Anchors = Anchors.At(0, 0);
        field.Offset = Middle(x, row);
        tileLife.SetQuietly($"{board[x, row].Data.life}");
        FocusOn(tileLife);
    }

    void ChangeTileLife(int life) => Edit(() => board.SetLife(typedIn.X, typedIn.Row, life));

    // Takes all drags: otherwise the board would scroll while the user paints.
    public void OnDragStart(Touch touch) { }
    public void OnDrag(Touch touch) { }
    public void OnDragEnd(Touch touch) { }

    // ---- Looks ----

    protected override void Draw(SKCanvas canvas, SKRect box)
    {
        canvas.Save();
        canvas.Translate(box.Left, box.Bottom);
        var hovered = Hovered;
        if (hovered is var (_, over))
        {
            var middle = Middle(0, over);
            Fill(canvas, new(left - Left + 8, -middle.Y - 21, left + board.Width * pitch.X * scale + 6, -middle.Y + 21), highlight, 8);
        }
        for (int x = 0; x < board.Width; x++) Write(canvas, x + 1, columnStyle, new(Middle(x, 0).X, -Bottom / 2));
        float edge = -Bottom - board.VisibleHeight * pitch.Y * scale;
        if (board.VisibleHeight < board.Height)
        {
            // Rows above this line aren't in view when the level begins, so they're pale.
            paint.Color = SKColors.White.WithAlpha((byte)(255 * HiddenAlpha));
            canvas.SaveLayer(new SKRect(0, -box.Height, box.Width, edge), paint);
            DrawTiles(canvas, board.VisibleHeight, board.Height);
            canvas.Restore();
        }
        DrawTiles(canvas, 0, Math.Min(board.VisibleHeight, board.Height));
        foreach (int cell in Faulty)
            if (cell >= 0 && cell < board.Tiles.Count) canvas.DrawRoundRect(Box(cell % board.Width, cell / board.Width, 4), 9, 9, ring);
        DrawMarker(canvas, edge);
        if (hovered is var (hoveredX, hoveredRow)) Sprites.Find("ui_focus")!.Draw(canvas, Box(hoveredX, hoveredRow, 7));
        canvas.Restore();
    }

    SKRect Box(int x, int row, float grow = 0)
    {
        var (middle, half) = (Middle(x, row), cellSize * scale / 2 + new Vector2(grow));
        return new(middle.X - half.X, -middle.Y - half.Y, middle.X + half.X, -middle.Y + half.Y);
    }

    static void Fill(SKCanvas canvas, SKRect box, SKColor color, float radius)
    {
        paint.Color = color;
        canvas.DrawRoundRect(box, radius, radius, paint);
    }

    void DrawTiles(SKCanvas canvas, int firstRow, int endRow)
    {
        float most = TileData.HighestLife(board.Tiles.Take(board.Width * board.VisibleHeight).Select(tile => tile.Data));
        for (int row = firstRow; row < endRow; row++)
            for (int x = 0; x < board.Width; x++)
            {
                var tile = board[x, row];
                if (!tile.IsFree) continue;
                Fill(canvas, Box(x, row), board.IsCovered(x, row) ? covered : free, 7);
                canvas.DrawRoundRect(Box(x, row), 7, 7, freeEdge);
            }
        for (int row = firstRow; row < endRow; row++)
            for (int x = 0; x < board.Width; x++)
                if (board[x, row] is { IsFree: false } tile)
                    DrawBlock(canvas, x, row, tile, GameManager.GetSpriteIndex(Math.Min(1, tile.Data.life / most)));
    }

    void DrawBlock(SKCanvas canvas, int x, int row, EditTile tile, int step)
    {
        var kind = tile.Kind;
        var middle = Middle(x, row, kind.Span);
        middle.Y = -middle.Y;
        PreviewBlock.Draw(canvas, kind, step, middle, BrickScale * scale);
        // Tokens, steel blocks and locks have no number, or a picture in its place.
        bool hasNumber = kind.Family != BlockFamily.Token && tile.Type is not (TileType.INFINITYFIXED or TileType.LOCK);
        if (hasNumber && Sprites.Find(kind.PicturesAt(step)[0])?.Text is { } text)
        {
            float size = text.Z * (tile.Data.life < LongLife ? 1 : 0.84f) * BrickScale * scale;
            Write(canvas, tile.Data.life, BlockParts.Style(size / BlockParts.SpriteScale, kind.IsColored ? step : 0),
                middle + new Vector2(text.X, text.Y) * BrickScale * scale);
        }
        if (tile.Data.moveRange != 0) DrawSlide(canvas, middle, tile.Data.moveRange);
        if (tile.Data.rotDir != 0) DrawTurn(canvas, middle, tile.Data.rotDir);
    }

    void DrawSlide(SKCanvas canvas, Vector2 from, int range)
    {
        float y = from.Y + 19 * scale, to = from.X + range * pitch.X * scale;
        Fill(canvas, new(Math.Min(from.X, to), y - 2, Math.Max(from.X, to), y + 2), EditorLook.Marker, 2);
        foreach (float x in (ReadOnlySpan<float>)[from.X, to]) Fill(canvas, new(x - 5, y - 5, x + 5, y + 5), Tone.Aqua.Light, 5);
    }

    static void DrawTurn(SKCanvas canvas, Vector2 middle, int direction)
    {
        canvas.Save();
        canvas.Translate(middle.X, middle.Y);
        canvas.Scale(direction, 1);
        Sprites.Find("ic_replay")!.Draw(canvas, new(2, -18, 20, 0));
        canvas.Restore();
    }

    void DrawMarker(SKCanvas canvas, float y)
    {
        float right = left + board.Width * pitch.X * scale;
        Fill(canvas, new(left - Left + 8, y - 1.5f, right + 10, y + 1.5f), EditorLook.Marker, 2);
        Fill(canvas, new(right + 10, y - 14, right + 46, y + 13), EditorLook.Marker, 8);
        Write(canvas, board.VisibleHeight, markerStyle, new(right + 28, y));
    }

    void Write(SKCanvas canvas, int number, TextStyle style, Vector2 middle)
    {
        if (!numbers.TryGetValue((number, style), out var text)) numbers.Add((number, style), text = new($"{number}", style));
        var half = text.Size / 2;
        text.Draw(canvas, new(middle.X - half.X, middle.Y - half.Y, middle.X + half.X, middle.Y + half.Y));
    }
}
