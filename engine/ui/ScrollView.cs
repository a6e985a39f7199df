using System.Numerics;

namespace Zephra.Engine;

/// A look through this object's box at a larger content, which moves by drag, wheel or code.
/// Content that is smaller than the box rests where its pivot says: at the top with (0.5, 1). A Clip hides what hangs out.
public class ScrollView(SceneObject content) : Component, IDraggable, IScrollable, IFrame, ILateFrame
{
    /// The part of its speed that flying content loses in a second, and how strongly edges and goals pull.
    const float Friction = 2.2f, EdgePull = 13, GlidePull = 15;

    /// Canvas units of one step of the wheel.
    const float WheelStep = 120;

    /// How much of a drag beyond the edge the content follows at first; the farther, the less.
    const float Give = 0.55f;

    /// The time of a drag's end, in seconds, that says how fast the content flies on.
    const float SpeedMemory = 0.04f;

    /// In units a second: slower is standing still; whoever stops a faster content doesn't tap.
    const float StillSpeed = 12, CatchSpeed = 120;

    /// So close is there; so far off may be a sum of floats.
    const float Near = 0.3f, Rounding = 0.01f;

    /// Canvas units between a child that was scrolled to and the edge.
    const float RevealMargin = 12;

    Vector2 speed, leftAt, grabbedAt, grabbedFrom, goal;
    bool isGrabbed, isGliding;
    (Vector2 Place, Vector2 Size, Vector2 View) told;

    public SceneObject Content { get; set; } = content;

    /// The content's parent, where that isn't this object itself.
    public SceneObject? Viewport { get; set; }

    public bool Horizontal { get; set; }
    public bool Vertical { get; set; } = true;

    /// Flies on after a drag.
    public bool Inertia { get; set; } = true;

    /// Without edges.
    public bool Unrestricted { get; set; }

    /// Once a frame, after its hooks, when the content moved or changed its size for whatever reason. Receives the Rate.
    public Action<Vector2>? Scrolled { get; set; }

    SceneObject Window => Viewport ?? Owner;

    /// How far the content is scrolled: (0, 1) shows its top left, (1, 0) its bottom right corner.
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

    /// Ends all movement of its own.
    public void Stop()
    {
        speed = default;
        isGliding = false;
    }

    /// Moves the content just so far that a child can be seen.
    public void Reveal(SceneObject child, bool atOnce = false)
    {
        var (low, high) = BoxInView(child);
        low -= new Vector2(RevealMargin);
        high += new Vector2(RevealMargin);
        var size = Window.Size;
        Vector2 way = new(
            low.X < 0 ? -low.X : Math.Min(0, Math.Max(size.X - high.X, -low.X)),
            high.Y > size.Y ? size.Y - high.Y : Math.Max(0, Math.Min(-low.Y, size.Y - high.Y)));
        GlideTo(Content.Position + way);
        if (!atOnce) return;
        Content.Position = goal;
        Stop();
    }

    /// Whether the middle of a child lies in the view.
    public bool Shows(SceneObject child)
    {
        var (low, high) = BoxInView(child);
        var middle = (low + high) / 2;
        return middle == Vector2.Clamp(middle, default, Window.Size);
    }

    /// Bottom left and top right corner, from the view's bottom left.
    (Vector2 Low, Vector2 High) BoxInView(SceneObject child)
    {
        var toWorld = child.ToWorld;
        var a = Window.FromWorld(Vector2.Transform(child.Corner, toWorld)) - Window.Corner;
        var b = Window.FromWorld(Vector2.Transform(child.Corner + child.Size, toWorld)) - Window.Corner;
        return (Vector2.Min(a, b), Vector2.Max(a, b));
    }

    // ---- Edges ----

    /// The view's size less the content's; negative where there is something to scroll.
    Vector2 Spare => Window.Size - Content.Size;

    /// How far the content's bottom left corner is from the view's, when its pivot is at a place.
    Vector2 Low(Vector2 place) => place + Content.Corner - Window.Corner;

    /// How far the content would be beyond its edges.
    Vector2 Beyond(Vector2 place)
    {
        if (Unrestricted) return default;
        var (low, spare) = (Low(place), Spare);
        var rest = Vector2.Max(spare, default) * Content.Pivot;
        var beyond = low - Vector2.Clamp(low, Vector2.Min(spare, default) + rest, rest);
        return new(Horizontal ? beyond.X : 0, Vertical ? beyond.Y : 0);
    }

    /// A drag beyond the edge moves the content less and less, and never by more than the view is long.
    static float Stretch(float way, float length) => Math.Sign(way) * length * (1 - 1 / (Math.Abs(way) * Give / length + 1));
    static float Unstretch(float way, float length) =>
        Math.Sign(way) * length / Give * (1 / (1 - Math.Min(Math.Abs(way) / length, 0.95f)) - 1);

    // ---- Drag ----

    public virtual void OnDragReady(Touch touch)
    {
        if (speed.Length() > CatchSpeed) touch.MayTap = false;
        Stop();
    }

    /// A drag across the direction of this view belongs to the next one outside.
    public virtual void OnDragStart(Touch touch)
    {
        if ((!Horizontal && touch.Sideways > 0 || !Vertical && touch.Sideways < 0) && touch.HandOn()) return;
        isGrabbed = true;
        leftAt = Content.Position;
        grabbedFrom = Window.FromWorld(touch.Position);
        var beyond = Beyond(leftAt);
        grabbedAt = leftAt - beyond + new Vector2(Unstretch(beyond.X, Window.Width), Unstretch(beyond.Y, Window.Height));
    }

    public virtual void OnDrag(Touch touch)
    {
        if (!isGrabbed) return;
        var way = Window.FromWorld(touch.Position) - grabbedFrom;
        var place = grabbedAt + new Vector2(Horizontal ? way.X : 0, Vertical ? way.Y : 0);
        var beyond = Beyond(place);
        Content.Position = place - beyond + new Vector2(Stretch(beyond.X, Window.Width), Stretch(beyond.Y, Window.Height));
    }

    public virtual void OnDragEnd(Touch touch)
    {
        if (!isGrabbed) return;
        isGrabbed = false;
        if (Content.Position != leftAt) MeasureSpeed();
    }

    void MeasureSpeed()
    {
        var now = (Content.Position - leftAt) / Clock.FrameDelta;
        speed = Vector2.Lerp(now, speed, MathF.Exp(-Clock.FrameDelta / SpeedMemory));
        leftAt = Content.Position;
    }

    // ---- Movement ----

    public virtual void OnWheel(Vector2 steps)
    {
        if (isGrabbed) return;
        if (Beyond(Content.Position) == default && !(Horizontal && Spare.X < 0) && !(Vertical && Spare.Y < 0) && !Unrestricted)
        {
            Pointer.Listener<IScrollable>(Owner.Parent)?.OnWheel(steps);
            return;
        }
        var way = new Vector2(Horizontal ? Vertical ? -steps.X : steps.Y - steps.X : 0, Vertical ? -steps.Y : 0);
        GlideTo((isGliding ? goal : Content.Position) + way * WheelStep);
    }

    /// Leads the content to a place, or to the edge where that is beyond it.
    protected void GlideTo(Vector2 place)
    {
        speed = default;
        goal = place - Beyond(place);
        isGliding = true;
    }

    public virtual void OnFrame()
    {
        if (Clock.FrameDelta <= 0) return;
        if (isGrabbed)
        {
            MeasureSpeed();
            return;
        }
        if (Content.Position != leftAt) Stop(); // whoever moves it by code has the say
        else Move(Clock.FrameDelta);
        leftAt = Content.Position;
    }

    void Move(float seconds)
    {
        if (isGliding)
        {
            var left = (Content.Position - goal) * MathF.Exp(-GlidePull * seconds);
            if (left.Length() < Near) (left, isGliding) = (default, false);
            Content.Position = goal + left;
            return;
        }
        var beyond = Beyond(Content.Position);
        if (beyond.Length() < Rounding && speed == default) return;
        Content.Position += new Vector2(Fly(ref speed.X, beyond.X, seconds), Fly(ref speed.Y, beyond.Y, seconds));
    }

    /// Returns the way of one direction.
    float Fly(ref float speed, float beyond, float seconds)
    {
        if (beyond != 0)
        {
            // A damped spring: as fast back as it can be without swinging.
            float pull = speed + EdgePull * beyond, rest = MathF.Exp(-EdgePull * seconds);
            float left = (beyond + pull * seconds) * rest;
            speed = (speed - EdgePull * pull * seconds) * rest;
            if (Math.Abs(left) < Near && Math.Abs(speed) < StillSpeed) left = speed = 0;
            return left - beyond;
        }
        if (!Inertia || Math.Abs(speed) < StillSpeed) speed = 0;
        float kept = speed * MathF.Exp(-Friction * seconds), way = (speed - kept) / Friction;
        speed = kept;
        return way;
    }

    public virtual void OnLateFrame()
    {
        var now = (Content.Position, Content.Size, Window.Size);
        if (now == told) return;
        told = now;
        Scrolled.Call(Rate);
    }

    protected internal override void OnCreated()
    {
        if (Owner.Get<Drawable>() == null) Owner.Add(new TouchArea()); // gaps between the rows can be dragged, too
        leftAt = Content.Position;
        told = (leftAt, Content.Size, Window.Size);
    }

    protected internal override void OnDisabled()
    {
        isGrabbed = false;
        Stop();
    }
}
