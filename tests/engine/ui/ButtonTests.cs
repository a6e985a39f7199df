using System.Numerics;

namespace Zephra.Engine.Tests;

public class ButtonTests
{
    readonly Stage stage = new();
    readonly SceneObject screen = Canvas.Screen("screen", 0);
    readonly List<string> taps = [];

    public ButtonTests() => screen.SetParent(null);

    SceneObject Add(string name, float x, float y, float size = 100, SceneObject? to = null)
    {
        var made = new SceneObject(name, size, size) { new Button(o => taps.Add(o.Name)) };
        (to ?? screen).Add(made);
        made.Position = new(x, y);
        return made;
    }

    [Fact]
    public void OneClickIsOneCallWithTheButtonsObject()
    {
        var row = Add("row", 0, 0, 300);
        var button = Add("button", 20, 0, to: row).Get<Button>()!;
        stage.Tap("button");
        Assert.Equal(["button"], taps);
        button.Interactable = false; // the row below it is still there for the click
        stage.Tap("button");
        Assert.Equal(["button", "row"], taps);
        button.Interactable = true;
        button.Tapped = null;
        button.Tapped += _ => throw new InvalidOperationException("a listener's own trouble");
        button.Tapped += _ => taps.Add("second listener");
        stage.Tap("button");
        Assert.Equal("second listener", taps[^1]);
    }

    /// <summary>Seconds from the moment at which the button comes.</summary>
    [Theory]
    [InlineData("meant after a look", true, 0.9)]
    [InlineData("for what was there before", false, 0.1)]
    [InlineData("again for what was there before", false, -0.1, 0.5, 1.1, 1.7)]
    [InlineData("first for what was there before, and then for it", true, -0.1, 0.5, 1.7)]
    [InlineData("on and on, until he must have seen it", true, -0.1, 0.9, 1.9, 2.9, 3.9, 4.9, 5.9)]
    public void WhatCostsSomethingAnswersOnlyClicksThatBeganAfterALook(string clicks, bool isMeant, params double[] times)
    {
        var button = Add("buy", 0, 0);
        button.Get<Button>()!.Costs = true;
        button.Active = false;
        stage.Seconds(1);
        double shown = Clock.SinceStart + 0.2;
        foreach (double time in times)
        {
            while (Clock.SinceStart < shown + time)
            {
                button.Active = Clock.SinceStart >= shown;
                stage.Frames();
            }
            stage.Tap(Vector2.Zero);
        }
        Assert.True(isMeant == (taps.Count == 1), clicks);
    }

    [Theory]
    [InlineData("it has moved")]
    [InlineData("something covered it")]
    [InlineData("it was bought")]
    [InlineData("it was free")]
    public void AnotherOfferIsLookedAtAnew(string what)
    {
        var button = Add("buy", 0, 0);
        button.Get<Button>()!.Costs = what != "it was free";
        var cover = new SceneObject("cover", 600, 600) { new TouchArea() };
        screen.Add(cover);
        cover.Active = what == "something covered it";
        stage.Seconds(2);
        if (what == "it was bought") stage.Tap(Vector2.Zero);
        taps.Clear();
        cover.Active = false;
        button.Get<Button>()!.Costs = true;
        if (what == "it has moved") button.Position += new Vector2(0, 30);
        stage.Seconds(0.75); // another series of clicks
        stage.Tap(button.WorldCenter);
        Assert.Empty(taps);
        stage.Tap("buy");
        Assert.Equal(["buy"], taps);
    }

    /// <summary>Clicks at one place, half a second apart; the helper comes between the first two, or has been there before.</summary>
    [Theory]
    [InlineData("one after the other", false, 3)]
    [InlineData("meant for what was there before", true, 0)]
    public void WhatThePlayerOwnsIsUsedAtOnceButNotInPlaceOfSomethingElse(string clicks, bool isNew, int used)
    {
        var button = Add("hammer", 0, 0);
        button.Get<Button>()!.Spends = true;
        button.Active = !isNew;
        stage.Frames(2);
        for (int i = 0; i < 3; i++)
        {
            stage.Tap(Vector2.Zero);
            button.Active = true;
            stage.Seconds(0.5);
        }
        Assert.True(used == taps.Count, clicks);
        stage.Seconds(0.7);
        stage.Tap(Vector2.Zero);
        Assert.Equal(used + 1, taps.Count);
    }

    [Fact]
    public void EnterPaysByTheSameRule()
    {
        Add("buy", 0, 0).Get<Button>()!.Costs = true;
        stage.Press(Key.Tab);
        stage.Press(Key.Enter);
        Assert.Empty(taps);
        stage.Seconds(1.2);
        stage.Press(Key.Enter);
        stage.Press(Key.Enter);
        Assert.Equal(["buy"], taps);
    }

    [Fact]
    public void AClickNeedsPressAndReleaseOnTheSameButton()
    {
        Add("left", -100, 0);
        Add("right", 100, 0);
        stage.Drag(new(-1, 0), new(1, 0));
        Assert.Empty(taps);
        stage.Drag(new(-1.3f, 0), new(-0.7f, 0)); // wandering on the button is no drag where nothing can be dragged
        Assert.Equal(["left"], taps);
    }

    [Fact]
    public void SmallButtonsCanBeTouchedBesideTheirBox()
    {
        Add("small", 0, 0, 40);
        stage.Tap(new Vector2(0.3f, 0));
        stage.Tap(new Vector2(0.4f, 0));
        Assert.Equal(["small"], taps);
    }

    [Fact]
    public void TabAndArrowsReachWhatCouldBeClicked()
    {
        Add("a", -100, 100);
        Add("b", 100, 100);
        Add("c", 100, -100);
        Add("off", -100, -100).Get<Button>()!.Interactable = false;
        void Press(params Key[] keys)
        {
            foreach (var key in keys) stage.Press(key);
        }
        Press(Key.Tab, Key.Enter, Key.Tab, Key.Space, Key.Down, Key.Enter, Key.Down, Key.Enter, Key.Up, Key.Left, Key.Enter);
        Assert.Equal(["a", "b", "c", "c", "a"], taps);

        taps.Clear();
        screen.Add(new SceneObject("curtain", 640, 1136) { new Canvas(5), new TouchArea() });
        var yes = Add("yes", 0, 0);
        yes.Add(new Canvas(6));
        Press(Key.Tab, Key.Enter, Key.Tab, Key.Enter);
        Assert.Equal(["yes", "yes"], taps);
        yes.Destroy();
        Press(Key.Tab, Key.Enter);
        Assert.Equal(2, taps.Count);
    }

    [Fact]
    public void AHeldKeyPressesOnce()
    {
        Add("a", 0, 0);
        stage.Press(Key.Tab);
        for (int i = 0; i < 5; i++) Keyboard.Down(Key.Enter);
        stage.Frames();
        Assert.Equal(["a"], taps);
    }
}
