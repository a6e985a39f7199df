using System.Numerics;

namespace Zephra;

/// <summary>Edits the level editor's board with mouse and keyboard.</summary>
public sealed class EditorBrush : Component, IPaintable, IDraggable, IFrame
{
    /// <summary>The time after which a cell on which the brush rests is painted again. A click is shorter.</summary>
    const double RestSeconds = 0.3;

    readonly EditorBoardView view;
    readonly EditorManager board;
    readonly InputField tileLife;
    (int X, int Row) typedIn;

    /// <summary>The cells that were painted during this press.</summary>
    readonly HashSet<(int X, int Row)> painted = [];

    /// <summary>
    /// The cell that this press has reached, and the time at which it came there or painted it last, in seconds since the start.
    /// </summary>
    (Touch? Touch, int X, int Row, double Since) reached;

    /// <summary>The last press that has done its work, such as ending the typing of a block's life. It paints nothing.</summary>
    Touch? spent;

    public EditorBrush(EditorBoardView view, EditorManager board)
    {
        (this.view, this.board) = (view, board);
        view.Owner.Add(this);
        tileLife = view.Owner.NumberField("tileLife", 0, 0, 54,
            life => view.Edit(() => board.SetLife(typedIn.X, typedIn.Row, life)), height: 35);
        tileLife.Ended += _ =>
        {
            tileLife.Owner.Active = false;
            SpendPress();
        };
        tileLife.Owner.Active = false;
    }

    /// <summary>The type that the brush paints.</summary>
    public TileType SelectType { get; set; } = TileType.NORMAL;

    /// <summary>Called when the user picks the brush's type from the board.</summary>
    public Action? Picked { get; set; }

    /// <summary>The time until which clicks are ignored, in seconds since the start.</summary>
    public double WakesAt { get; set; }

    public bool IsAwake => Clock.SinceStart >= WakesAt;

    // ---- Mouse ----

    /// <summary>Keeps the current press from painting, as it has another effect.</summary>
    public void SpendPress() => spent = Pointer.LastTouch;

    public void OnStrokeStart(Touch touch)
    {
        view.Scroll.Stop(); // otherwise the next rows would glide under the pointer
        painted.Clear();
        if (touch.Button != PointerButton.Primary)
        {
            int opened = board.OpenedCount;
            Focus.Current = null; // takes over what was typed, as the primary button does by itself
            if (board.OpenedCount != opened || PopupManager.CurrentPopup != null) spent = touch;
        }
        if (!IsAwake || Pointer.IsDoubleClickOnClosed) spent = touch;
        var button = ButtonOf(touch);
        if (touch == spent || view.CellAt(touch.PressedAt) is not var (x, row)) return;
        if (button != PointerButton.Primary && board[x, row].IsFree && board.IsCovered(x, row))
            view.Edited?.Invoke("A larger block covers this cell: click on its lower left corner.");
        else if (button == PointerButton.Middle && !board[x, row].IsFree) OpenTileLife(x, row);
        else OnStroke(touch, touch.PressedAt);
    }

    /// <summary>Paints or empties all cells along the pointer's path.</summary>
    public void OnStroke(Touch touch, Vector2 from)
    {
        if (touch == spent) return;
        foreach (var cell in view.CellsOn(from, touch.Position))
        {
            if (cell is not var (x, row)) reached = default;
            else if (ButtonOf(touch) == PointerButton.Primary)
            {
                if ((reached.Touch, reached.X, reached.Row) != (touch, x, row)) reached = (touch, x, row, Clock.SinceStart);
                if (!painted.Contains((x, row))) Paint(x, row, touch);
            }
            else if (ButtonOf(touch) == PointerButton.Secondary && !board[x, row].IsFree)
                view.Edit(() => board.ChangeType(x, row, TileType.NONE, touch));
        }
    }

    public void OnFrame()
    {
        if (Pointer.IsDown && reached.Touch is { } touch && touch == Pointer.LastTouch && touch != spent
            && view.Hovered == (reached.X, reached.Row) && Clock.SinceStart >= reached.Since + RestSeconds)
            Paint(reached.X, reached.Row, touch);
    }

    static PointerButton ButtonOf(Touch touch) => touch.Button == PointerButton.Primary ? MobileInput.MouseButtonIndex : touch.Button;

    /// <summary>Paints a cell or, with Ctrl, picks its type for the brush.</summary>
    void Paint(int x, int row, Touch touch)
    {
        painted.Add((x, row));
        reached.Since = Clock.SinceStart;
        if (Keyboard.IsDown(Key.Control))
        {
            SelectType = board[x, row].IsFree ? SelectType : board[x, row].Type;
            SpendPress();
            Picked?.Invoke();
        }
        else view.Edit(() => board.Paint(x, row, SelectType, touch));
    }

    void OpenTileLife(int x, int row)
    {
        typedIn = (x, row);
        view.TypedRow = row;
        var field = tileLife.Owner;
        field.Active = true;
        field.Anchors = Anchors.At(0, 0);
        field.Offset = view.Middle(x, row);
        tileLife.SetQuietly($"{board[x, row].Data.life}");
        Focus.Current = tileLife;
        Focus.Notice();
    }

    // Takes all drags: otherwise the board would scroll while the user paints.
    public void OnDragStart(Touch touch) { }
    public void OnDrag(Touch touch) { }
    public void OnDragEnd(Touch touch) { }

    // ---- Keyboard ----

    protected override void OnEnabled() => Focus.UnusedKey = OnKey;
    protected override void OnDisabled() => Focus.UnusedKey = null;

    /// <summary>Undoes, slides or turns the block under the pointer, or goes on to another row's life.</summary>
    bool OnKey(Key key)
    {
        if (PopupManager.CurrentPopup != null) return false;
        if (key is Key.Z or Key.Y && Keyboard.IsDown(Key.Control))
        {
            Focus.Current = null; // nothing was typed in the field
            view.Edit(key == Key.Y || Keyboard.IsDown(Key.Shift) ? board.Redo : board.Undo);
            return true;
        }
        if (key is Key.Tab or Key.Up or Key.Down)
        {
            if (Focus.Current is Control control && !control.Owner.IsPartOf(Owner)) return false;
            view.GoToRow(view.TypedRow + (key == Key.Down || key == Key.Tab && Keyboard.IsDown(Key.Shift) ? -1 : 1));
            return true;
        }
        if (view.Hovered is not var (x, row) || board[x, row].IsFree) return false;
        if (key is Key.OpenBracket or Key.CloseBracket) view.Edit(() => board.Slide(x, row, key == Key.OpenBracket ? -1 : 1));
        else if (key is Key.Q or Key.W) view.Edit(() => board.Turn(x, row, key == Key.Q ? -1 : 1));
        else return false;
        return true;
    }
}
