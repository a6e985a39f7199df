using System.Numerics;
using SkiaSharp;

namespace Zephra;

/// <summary>
/// Shows the level editor's board. Beside each row stand its number and the life of its blocks. <see cref="EditorBrush"/> edits the board.
/// </summary>
public sealed class EditorBoardView : Drawable, IFrame
{
    /// <summary>The space around the tiles, in units of the <see cref="EditorScreen"/>.</summary>
    const float Left = 166, Right = 50, Top = 12, Bottom = 40;

    const float BrickScale = 0.64f, HiddenAlpha = 0.55f;
    const int LongLife = 100, StepsPerCell = 4;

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
    float scale = 1, left = Left;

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
    }

    public ScrollView Scroll { get; }

    /// <summary>The indexes of cells that break a rule.</summary>
    public IReadOnlySet<int> Faulty { get; set; } = new HashSet<int>();

    /// <summary>The row whose life was typed last, or -1 if there was none.</summary>
    public int TypedRow { get; set; } = -1;

    /// <summary>Called after each edit. The text is the reason if the edit was refused, otherwise it's null.</summary>
    public Action<string?>? Edited { get; set; }

    /// <summary>Makes an edit that is never refused.</summary>
    public void Edit(Action edit) => Edit(() =>
    {
        edit();
        return null;
    });

    public void Edit(Func<string?> edit)
    {
        string? refusal = edit();
        Refresh();
        Edited?.Invoke(refusal);
    }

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
        life.Selected += _ => TypedRow = row;
        content.Add(line);
        rows.Add((line, life));
    }

    /// <summary>Centres the board in the panel, and shrinks it if it's too wide.</summary>
    public void OnFrame()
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

    /// <summary>Goes to the field for a row's life, or to that of the nearest row.</summary>
    public void GoToRow(int row)
    {
        Focus.Current = null; // the last row's field gets the focus again, and selects its number
        var (line, life) = rows[Math.Clamp(row, 0, rows.Count - 1)];
        Scroll.Reveal(line);
        Focus.Current = life;
        Focus.Notice();
    }

    // ---- Places ----

    /// <summary>
    /// Returns the centre of a block, measured from the content's lower left corner. The block begins at this cell, and is `span` cells
    /// wide and high.
    /// </summary>
    public Vector2 Middle(int x, int row, int span = 1) =>
        new Vector2(left, Bottom) + (new Vector2(x, row) + new Vector2(span / 2f)) * pitch * scale;

    /// <summary>The cell under the pointer, or null.</summary>
    public (int X, int Row)? Hovered => Pointer.ObjectAt(Pointer.Position) == content ? CellAt(Pointer.Position) : null;

    /// <summary>Returns the cell at a position in the world, or null if there's none, or if it's scrolled out of view.</summary>
    public (int X, int Row)? CellAt(Vector2 inWorld)
    {
        var place = InCells(inWorld);
        var (x, row) = ((int)MathF.Floor(place.X), (int)MathF.Floor(place.Y));
        return Scroll.Owner.Covers(inWorld) && x >= 0 && row >= 0 && x < board.Width && row < board.Height ? (x, row) : null;
    }

    /// <summary>
    /// Returns the cells along a straight line between two positions in the world. A fast pointer would otherwise skip cells. Null stands
    /// for places without a cell, and for those where four cells meet: a diagonal stroke only touches two of them.
    /// </summary>
    public IEnumerable<(int X, int Row)?> CellsOn(Vector2 from, Vector2 to)
    {
        int steps = 1 + (int)(StepsPerCell * Vector2.Distance(InCells(from), InCells(to)));
        for (int i = 0; i <= steps; i++)
        {
            var place = Vector2.Lerp(from, to, (float)i / steps);
            yield return from != to && IsAtCorner(place) ? null : CellAt(place);
        }
    }

    bool IsAtCorner(Vector2 inWorld)
    {
        var place = InCells(inWorld);
        var fromMiddle = Vector2.Abs(place - new Vector2(MathF.Floor(place.X) + 0.5f, MathF.Floor(place.Y) + 0.5f)) * pitch;
        return fromMiddle.X > cellSize.X / 2 && fromMiddle.Y > cellSize.Y / 2;
    }

    Vector2 InCells(Vector2 inWorld) => (content.FromWorld(inWorld) - content.Corner - new Vector2(left, Bottom)) / pitch / scale;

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
