/*
 * Drives buttons through a simulated stage and checks which of them answer, by pointer and by
 * keyboard. Add gives each button a listener that writes its object's name into taps, so a test
 * acts on stage and then compares the names in order. Sizes and positions are in canvas units,
 * while Tap and Drag with vectors take world units, of which one is 100 canvas units. xUnit builds
 * a new instance for each test case, so stage, screen and taps start fresh.
 */
using System.Numerics;

namespace Zephra.Engine.Tests;

public sealed class ButtonTests
{
    readonly Stage stage = new();
    readonly SceneObject screen = Canvas.Screen("screen", 0);
    readonly List<string> taps = [];

    /// <summary>
    /// Without a parent the screen becomes a root of the world, where the stage can find and hit
    /// what is added to it.
    /// </summary>
    public ButtonTests() => screen.SetParent(null);

    SceneObject Add(string name, float x, float y, float size = 100, SceneObject? to = null)
    {
        var made = new SceneObject(name, size, size) { new Button(o => taps.Add(o.Name)) };
        (to ?? screen).Add(made);
        made.Position = new(x, y);
        return made;
    }

    [Fact]
    public void One_click_is_one_call_with_the_buttons_object()
    {
        var row = Add("row", 0, 0, 300);
        var button = Add("button", 20, 0, to: row).Get<Button>()!;
        stage.Tap("button");
        Assert.Equal(["button"], taps);
        button.Interactable = false; // the click then goes to the row below the button
        stage.Tap("button");
        Assert.Equal(["button", "row"], taps);
        button.Interactable = true;
        // Assigning null drops the listener from Add, so "button" can't be written again. The
        // throwing listener runs first, which shows that its exception doesn't keep the next one
        // from being called.
        button.Tapped = null;
        button.Tapped += _ => throw new InvalidOperationException("a listener's own trouble");
        button.Tapped += _ => taps.Add("second listener");
        stage.Tap("button");
        Assert.Equal("second listener", taps[^1]);
    }

    /// <summary>Earlier clicks were meant for what was there before. Enter follows the same rule.</summary>
    [Theory]
    [InlineData("it appears")]
    [InlineData("it was free")]
    [InlineData("it was for something else")]
    public void A_button_that_costs_something_first_wakes_up_and_then_answers_every_click(string what)
    {
        var button = Add("buy", 0, 0).Get<Button>()!;
        // Each case leaves out one condition for two seconds, long enough for any other wait to
        // pass. Line by line, only the named change can then start the wait.
        button.CostsSomething = what != "it was free";
        button.Owner.Active = what != "it appears";
        stage.Seconds(2);
        button.Owner.Active = button.CostsSomething = true;
        if (what == "it was for something else") button.MarkAsNew();
        ClickAndPressEnter();
        // Clicks at the start and after 0.4 seconds are ignored, those 0.2 seconds later count. An
        // ignored click therefore must not start the wait again.
        stage.Seconds(0.4);
        ClickAndPressEnter();
        Assert.Empty(taps);
        stage.Seconds(0.2);
        ClickAndPressEnter();
        Assert.Equal(["buy", "buy"], taps);

        void ClickAndPressEnter()
        {
            stage.Tap(Vector2.Zero);
            stage.Press(Key.Tab);
            stage.Press(Key.Enter);
        }
    }

    [Fact]
    public void A_click_needs_press_and_release_on_the_same_button()
    {
        Add("left", -100, 0);
        Add("right", 100, 0);
        stage.Drag(new(-1, 0), new(1, 0));
        Assert.Empty(taps);
        // The left button spans -1.5 to -0.5, so both ends lie on it.
        stage.Drag(new(-1.3f, 0), new(-0.7f, 0)); // a movement on the button isn't a drag if nothing there can be dragged
        Assert.Equal(["left"], taps);
    }

    [Fact]
    public void Small_buttons_can_be_touched_beside_their_box()
    {
        Add("small", 0, 0, 40);
        // The box ends at 0.2, so a touch 10 units outside counts and one 20 units outside
        // doesn't.
        stage.Tap(new Vector2(0.3f, 0));
        stage.Tap(new Vector2(0.4f, 0));
        Assert.Equal(["small"], taps);
    }

    [Fact]
    public void Tab_and_arrows_reach_what_could_be_clicked()
    {
        Add("a", -100, 100);
        Add("b", 100, 100);
        Add("c", 100, -100);
        Add("off", -100, -100).Get<Button>()!.Interactable = false;
        Add("below the window", 0, -1000);
        // The second Down finds nothing to go to, as the button below the window is out of reach,
        // so focus stays on c and Enter taps it again.
        Press(Key.Tab, Key.Enter, Key.Tab, Key.Space, Key.Down, Key.Enter, Key.Down, Key.Enter, Key.Up, Key.Left, Key.Enter);
        Assert.Equal(["a", "b", "c", "c", "a"], taps);

        taps.Clear();
        // The curtain's canvas lies above the first buttons and its touch area blocks them; only
        // "yes", on a still higher canvas, can be reached, so the second Tab stays there.
        screen.Add(new SceneObject("curtain", 640, 1136) { new Canvas(5), new TouchArea() });
        var yes = Add("yes", 0, 0);
        yes.Add(new Canvas(6));
        Press(Key.Tab, Key.Enter, Key.Tab, Key.Enter);
        Assert.Equal(["yes", "yes"], taps);
        yes.Destroy();
        Press(Key.Tab, Key.Enter);
        Assert.Equal(2, taps.Count);

        void Press(params Key[] keys)
        {
            foreach (var key in keys) stage.Press(key);
        }
    }

    [Fact]
    public void A_held_key_presses_once()
    {
        Add("a", 0, 0);
        stage.Press(Key.Tab);
        // Repeated Down calls without an Up are what a held key sends.
        for (int i = 0; i < 5; i++) Keyboard.Down(Key.Enter);
        stage.Frames();
        Assert.Equal(["a"], taps);
    }
}
