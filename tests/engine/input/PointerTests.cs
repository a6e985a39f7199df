/*
 * Checks which object gets a press, tap or drag, and in which order the calls come. Pointer.Press,
 * Move and Release only queue what happened; Loop.Frame hands it to the objects, so several events
 * can fall into one frame. Ear and Slide write each call into one shared list, which the tests
 * compare as a whole: a missing, extra or misplaced call fails.
 */
using System.Numerics;

namespace Zephra.Engine.Tests;

public sealed class PointerTests
{
    readonly List<string> calls = [];
    readonly SceneObject screen = Canvas.Screen("screen", 0);

    /// <summary>
    /// The screen was created by its field initialiser but joins the world only after the reset.
    /// The window has one pixel for each canvas unit, so (320, 568) is the middle of the screen.
    /// </summary>
    public PointerTests()
    {
        World.Reset();
        View.Resize(640, 1136);
        screen.SetParent(null);
    }

    sealed class Ear(string name, List<string> calls, Action? whenTapped = null) : Component, IPressable, ITappable
    {
        public void OnPress(Touch touch) => calls.Add($"{name} press");
        public void OnRelease(Touch touch) => calls.Add($"{name} release");
        public void OnTap(Touch touch)
        {
            calls.Add($"{name} tap");
            whenTapped?.Invoke();
        }
    }

    sealed class Slide(string name, List<string> calls) : Component, IDraggable
    {
        public IDraggable? Next;

        public void OnDragStart(Touch touch)
        {
            calls.Add($"{name} start");
            // Handing the touch on ends this object's drag and starts that of Next, before any
            // movement is reported here.
            if (Next != null) touch.Dragged = Next;
        }
        public void OnDrag(Touch touch) => calls.Add($"{name} drag");
        public void OnDragEnd(Touch touch) => calls.Add($"{name} end");
    }

    [Fact]
    public void A_click_shorter_than_a_frame_taps_the_topmost_thing()
    {
        screen.Add(new SceneObject("low", 200, 200) { new TouchArea(), new Ear("low", calls) });
        screen.Add(new SceneObject("high", 100, 100) { new Ear("high", calls), new SceneObject("face", 50, 50) { new TouchArea() } });
        Pointer.Press(new(320, 568));
        Pointer.Release(new(320, 568));
        Loop.Frame(0.016);
        // Only the face can be touched, but its parent has the listener: a touch goes up from the
        // object that was hit.
        Assert.Equal(["high press", "high release", "high tap"], calls);
        calls.Clear();
        Pointer.Press(new(320 + 45, 568)); // beside the face: the parent itself has no area that can be touched
        Pointer.Release(new(320 + 45, 568));
        Loop.Frame(0.016);
        Assert.Equal(["low press", "low release", "low tap"], calls);
    }

    [Fact]
    public void A_new_world_holds_no_button()
    {
        Pointer.Press(default, PointerButton.Secondary);
        // The button is never released, so without the reset it would stay down.
        Loop.Frame(0.016);
        Assert.True(Pointer.IsSecondaryDown);
        World.Reset();
        Loop.Frame(0.016);
        Assert.False(Pointer.IsSecondaryDown);
    }

    /// <summary>After a hang, two clicks can arrive in one frame: a reward mustn't be taken twice.</summary>
    [Fact]
    public void What_was_destroyed_is_deaf()
    {
        var prize = new SceneObject("prize", 200, 200);
        prize.Add(new TouchArea());
        prize.Add(new Ear("prize", calls, prize.Destroy));
        screen.Add(prize);
        for (int i = 0; i < 2; i++)
        {
            Pointer.Press(new(320, 568));
            Pointer.Release(new(320, 568));
        }
        Loop.Frame(0.016);
        // The first tap destroys the prize, so the second click, already queued, must reach
        // nobody.
        Assert.Equal(["prize press", "prize release", "prize tap"], calls);
    }

    [Fact]
    public void A_drag_is_no_tap_and_can_be_handed_on()
    {
        var outer = new Slide("outer", calls);
        screen.Add(new SceneObject("outer", 600, 600) { outer, new SceneObject("inner", 100, 100)
        {
            new TouchArea(), new Ear("inner", calls), new Slide("inner", calls) { Next = outer },
        } });
        Pointer.Press(new(320, 568));
        Pointer.Move(new(338, 568)); // less than half a centimetre, so this isn't a drag yet
        Pointer.Move(new(380, 568));
        Pointer.Move(new(390, 568));
        // Back where the press was, but a drag has begun, so no tap follows.
        Pointer.Release(new(320, 568));
        Loop.Frame(0.016);
        // The outer object gets three drags: for the moves to 380 and 390, and for the way back to
        // 320 at the release. The release itself goes to the inner one, which had the press.
        Assert.Equal(["inner press", "inner start", "inner end", "outer start", "outer drag", "outer drag", "outer drag", "outer end",
            "inner release"], calls);
    }

    [Fact]
    public void Canvases_with_a_higher_order_are_touched_first()
    {
        // Added first, it would lie below its later sibling if its own canvas didn't have a higher
        // order.
        screen.Add(new SceneObject("above", 100, 100) { new Canvas(5), new TouchArea(), new Ear("above", calls) });
        screen.Add(new SceneObject("later", 100, 100) { new TouchArea(), new Ear("later", calls) });
        Assert.Equal("above", Pointer.ObjectAt(Vector2.Zero)?.Name);
        // Its order is the highest and it has a touch area, but the fade lets the pointer through
        // to what lies below.
        screen.Add(new SceneObject("shade", 100, 100) { new Canvas(9), new Fade { TakesPointer = false }, new TouchArea() });
        Assert.Equal("above", Pointer.ObjectAt(Vector2.Zero)?.Name);
    }
}
