using System.Numerics;

namespace Zephra.Engine;

/// <summary>
/// Shows a part of a larger content in this object's box, and scrolls it by drag, wheel or code. If the content is smaller than the box,
/// its pivot decides where it is: at the top with (0.5, 1). Add a <see cref="Clip"/> to hide the parts outside of the box.
/// </summary>
public class ScrollView(SceneObject content) : Component, IDraggable, IScrollable, IFrame, ILateFrame
{
    /// <summary>The distance that one step of the mouse wheel scrolls, in canvas units.</summary>
    const float WheelStep = 120;

    /// <summary>The room between the view's edge and a child that was scrolled into view, in canvas units.</summary>
    const float RevealMargin = 12;

    /// <summary>The speed in canvas units per second above which a press only stops the content, and isn't a tap.</summary>
    const float CatchSpeed = 120;

    /// <summary>
    /// The tolerance for the content's position at an edge, in canvas units: sums of floating-point numbers are a little off.
    /// </summary>
    const float Rounding = 0.01f;

    readonly HandSpeed hand = new();

    /// <summary>The speed of the content, and the position to which it glides.</summary>
    Vector2 speed, goal;

    /// <summary>
    /// Where this component last left the content. If the content is elsewhere, and isn't being dragged, other code has moved it.
    /// </summary>
    Vector2 leftAt;

    /// <summary>The positions of the content and of the pointer at the beginning of the drag.</summary>
    Vector2 grabbedAt, grabbedFrom;
    bool isGrabbed, isGliding;

    /// <summary>The state when <see cref="Scrolled"/> was last called.</summary>
    (Vector2 Place, Vector2 Size, Vector2 View) told;

    public SceneObject Content { get; set; } = content;

    /// <summary>The object whose box shows the content, or null if it's this object itself.</summary>
    public SceneObject? Viewport { get; set; }

    public bool Horizontal { get; set; }
    public bool Vertical { get; set; } = true;

    /// <summary>Whether the content keeps moving for a while after the player has released it.</summary>
    public bool Inertia { get; set; } = true;

    /// <summary>
    /// Decides which drags are passed on to the scroll view around this one. With 0, it's those that lead more across this view's direction
    /// than along it. With 1, it's none.
    /// </summary>
    public float DragSensitivity { get; set; }

    /// <summary>
    /// The speed of the content on its way to a position that code or the wheel has set: after 1 / SnapSpeed seconds, about a third of the
    /// way is left.
    /// </summary>
    public float SnapSpeed { get; set; } = 15;

    /// <summary>
    /// Called once a frame, after all frame hooks, if the content has moved, or if the size of the content or the view has changed. The
    /// parameter is the <see cref="Rate"/>.
    /// </summary>
    public Action<Vector2>? Scrolled { get; set; }

    protected SceneObject Window => Viewport ?? Owner;

    /// <summary>
    /// The scroll position as a share of the whole distance: (0, 1) shows the content's upper left corner, (1, 0) its lower right corner.
    /// </summary>
    public Vector2 Rate
    {
        get
        {
            var (low, spare) = (Low(Content.Position), Spare);
            return new(spare.X < 0 ? low.X / spare.X : 0, spare.Y < 0 ? low.Y / spare.Y : 1);
        }
        set
        {
            Stop();
            Content.Position += Vector2.Min(Spare, default) * value - Vector2.Min(Low(Content.Position), default);
        }
    }

    /// <summary>Stops all movement that the view makes by itself.</summary>
    public void Stop()
    {
        speed = default;
        isGliding = false;
    }

    /// <summary>
    /// Scrolls just far enough to make a child visible. Of a child that's larger than the view, the upper left corner is shown.
    /// </summary>
    public void Reveal(SceneObject child, bool atOnce = false)
    {
        var (low, high) = BoxInView(child);
        low -= new Vector2(RevealMargin, RevealMargin + CoveredHeight);
        high += new Vector2(RevealMargin);
        var size = Window.Size;
        Vector2 way = new(
            !Horizontal ? 0 : low.X < 0 ? -low.X : Math.Min(0, Math.Max(size.X - high.X, -low.X)),
            !Vertical ? 0 : high.Y > size.Y ? size.Y - high.Y : Math.Max(0, Math.Min(-low.Y, size.Y - high.Y)));
        GlideTo(Content.Position + way);
        if (!atOnce) return;
        Content.Position = goal;
        Stop();
    }

    /// <summary>The height of anything that covers the lower end of the view, such as a tab bar.</summary>
    float CoveredHeight
    {
        get
        {
            var toWorld = Window.ToWorld;
            for (float y = 0; Vertical && y < Window.Height / 2; y += RevealMargin)
            {
                var place = Vector2.Transform(Window.Corner + new Vector2(Window.Width / 2, y), toWorld);
                if (View.Shows(place) && Pointer.ObjectAt(place)?.IsPartOf(Owner) == true) return y;
            }
            return 0;
        }
    }

    /// <summary>Whether the middle of a child is in the view.</summary>
    public bool Shows(SceneObject child)
    {
        var (low, high) = BoxInView(child);
        var middle = (low + high) / 2;
        return middle == Vector2.Clamp(middle, default, Window.Size);
    }

    /// <summary>Returns the lower left and the upper right corner of a child, relative to the view's lower left corner.</summary>
    (Vector2 Low, Vector2 High) BoxInView(SceneObject child)
    {
        var toWorld = child.ToWorld;
        var a = Window.FromWorld(Vector2.Transform(child.Corner, toWorld)) - Window.Corner;
        var b = Window.FromWorld(Vector2.Transform(child.Corner + child.Size, toWorld)) - Window.Corner;
        return (Vector2.Min(a, b), Vector2.Max(a, b));
    }

    // ---- Edges ----

    /// <summary>The view's size minus the content's. Negative if there's something to scroll.</summary>
    Vector2 Spare => Window.Size - Content.Size;

    /// <summary>Returns the distance of the content's lower left corner from the view's, if the content's pivot is at this place.</summary>
    Vector2 Low(Vector2 place) => place + Content.Corner - Window.Corner;

    /// <summary>Returns the distance by which the content would be beyond its edges if its pivot were at this place.</summary>
    Vector2 Beyond(Vector2 place)
    {
        var (low, spare) = (Low(place), Spare);
        var rest = Vector2.Max(spare, default) * Content.Pivot;
        var beyond = low - Vector2.Clamp(low, Vector2.Min(spare, default) + rest, rest);
        return new(Horizontal ? beyond.X : 0, Vertical ? beyond.Y : 0);
    }

    // ---- Drag ----

    public virtual void OnDragReady(Touch touch)
    {
        if (speed.Length() > CatchSpeed) touch.MayTap = false;
        Stop();
    }

    /// <summary>Begins to scroll. A drag across this view's direction is passed on to the scroll view around it.</summary>
    public virtual void OnDragStart(Touch touch)
    {
        if ((!Horizontal && touch.Sideways > DragSensitivity || !Vertical && -touch.Sideways > DragSensitivity) && touch.HandOn()) return;
        isGrabbed = true;
        hand.Begin();
        leftAt = Content.Position;
        grabbedFrom = Window.FromWorld(touch.Position);
        var beyond = Beyond(leftAt);
        grabbedAt = leftAt - beyond + ScrollFeel.Unstretch(beyond, Window.Size);
    }

    public void OnDrag(Touch touch)
    {
        if (!isGrabbed) return;
        var way = Window.FromWorld(touch.Position) - grabbedFrom;
        var place = grabbedAt + new Vector2(Horizontal ? way.X : 0, Vertical ? way.Y : 0);
        var beyond = Beyond(place);
        Content.Position = place - beyond + ScrollFeel.Stretch(beyond, Window.Size);
    }

    public virtual void OnDragEnd(Touch touch)
    {
        if (!isGrabbed) return;
        isGrabbed = false;
        if (Content.Position != leftAt) Follow();
        speed = hand.Value;
    }

    void Follow()
    {
        hand.Add(Content.Position - leftAt);
        leftAt = Content.Position;
    }

    // ---- Movement ----

    public virtual void OnWheel(Vector2 steps)
    {
        if (isGrabbed) return;
        if (Beyond(Content.Position) == default && !(Horizontal && Spare.X < 0) && !(Vertical && Spare.Y < 0))
        {
            Pointer.Listener<IScrollable>(Owner.Parent)?.OnWheel(steps);
            return;
        }
        var way = new Vector2(Horizontal ? Vertical ? -steps.X : steps.Y - steps.X : 0, Vertical ? -steps.Y : 0);
        GlideTo((isGliding ? goal : Content.Position) + way * WheelStep);
    }

    /// <summary>
    /// Scrolls smoothly until the content's pivot is at this place. If the place is beyond an edge, scrolls only to the edge.
    /// </summary>
    protected void GlideTo(Vector2 place)
    {
        speed = default;
        goal = place - Beyond(place);
        leftAt = Content.Position;
        isGliding = true;
    }

    public void OnFrame()
    {
        if (isGrabbed)
        {
            Follow();
            return;
        }
        if (Content.Position != leftAt) Stop(); // other code has moved the content, and takes precedence
        else if (isGliding) isGliding = ScrollFeel.Glide(Content, goal, SnapSpeed);
        else Fly();
        leftAt = Content.Position;
    }

    void Fly()
    {
        var beyond = Beyond(Content.Position);
        if (speed == default && beyond.Length() <= Rounding) return;
        Content.Position += new Vector2(ScrollFeel.Fly(ref speed.X, beyond.X, Inertia), ScrollFeel.Fly(ref speed.Y, beyond.Y, Inertia));
    }

    public void OnLateFrame()
    {
        var now = (Content.Position, Content.Size, Window.Size);
        if (now == told) return;
        told = now;
        Scrolled.Call(Rate);
    }

    protected internal override void OnCreated()
    {
        if (Owner.Get<TouchArea>() == null) Owner.Add(new TouchArea()); // lets the player drag the gaps between the rows, too
        leftAt = Content.Position;
        told = (leftAt, Content.Size, Window.Size);
    }

    protected internal override void OnDisabled()
    {
        isGrabbed = false;
        Stop();
    }
}
