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
        button.Interactable = false; // the click then goes to the row below the button
        stage.Tap("button");
        Assert.Equal(["button", "row"], taps);
        button.Interactable = true;
        button.Tapped = null;
        button.Tapped += _ => throw new InvalidOperationException("a listener's own trouble");
        button.Tapped += _ => taps.Add("second listener");
        stage.Tap("button");
        Assert.Equal("second listener", taps[^1]);
    }

    /// <summary>Clicks at one place. The times are in seconds after the button has appeared.</summary>
    [Theory]
    [InlineData("after a look", Stake.Once, 1, 1.0)]
    [InlineData("as he sees it, and again", Stake.Once, 1, 0.5, 1.1)]
    [InlineData("for what was there before", Stake.Once, 0, 0.3, 0.8, 1.4, 1.9)]
    [InlineData("for what was there before, and after a pause for it", Stake.Once, 1, -0.1, 0.5, 1.7)]
    [InlineData("on and on, until he must have seen it", Stake.Once, 1, -0.1, 0.7, 1.4, 2.1)]
    [InlineData("on and on, after he has paid", Stake.Once, 1, 1.1, 2.1, 3.1, 4.1, 5.1, 6.1, 7.1, 8.1)]
    [InlineData("one after the other", Stake.EachTime, 3, 0.3, 0.5, 0.7)]
    [InlineData("when it wasn't there yet", Stake.EachTime, 1, -0.3, 0.1, 0.5, 1.3, 2.1)]
    [InlineData("on and on", Stake.Nothing, 3, -0.1, 0.1, 0.3, 0.5)]
    public void WhatTakesSomethingAnswersWhoMeansIt(string clicks, Stake stake, int answers, params double[] times)
    {
        var button = Add("buy", 0, 0);
        button.Get<Button>()!.Stake = stake;
        button.Active = false;
        Click(button, times);
        Assert.True(answers == taps.Count, $"{clicks}: {taps.Count}");
    }

    /// <summary>
    /// Shows the button a second and a half from now. Clicks in the middle of the screen at these times, in seconds after the button has
    /// appeared.
    /// </summary>
    void Click(SceneObject button, params double[] times)
    {
        double shown = Clock.SinceStart + 1.5;
        foreach (double time in times)
        {
            while (Clock.SinceStart < shown + time)
            {
                button.Active |= Clock.SinceStart >= shown;
                stage.Frames();
            }
            button.Active |= Clock.SinceStart >= shown;
            stage.Tap(Vector2.Zero);
        }
    }

    [Theory]
    [InlineData(Stake.Nothing, 3)]
    [InlineData(Stake.EachTime, 0)]
    [InlineData(Stake.Once, 0)]
    public void ClicksThatAnotherButtonHasAnsweredTakeNothingHere(Stake stake, int answers)
    {
        Add("buy", 0, 0).Get<Button>()!.Stake = stake;
        Add("former", 0, 0).Get<Button>()!.Tapped += former => former.Destroy();
        stage.Seconds(1);
        for (int click = 0; click < 4; click++)
        {
            stage.Tap(Vector2.Zero);
            stage.Seconds(0.55);
        }
        Assert.Equal(answers, taps.Count(name => name == "buy"));
        stage.Tap(Vector2.Zero); // by now, the player has seen the button
        Assert.Equal(answers + 1, taps.Count(name => name == "buy"));
    }

    [Theory]
    [InlineData("it was free")]
    [InlineData("it was for something else")]
    public void AnotherOfferIsLookedAtAnew(string what)
    {
        var button = Add("buy", 0, 0).Get<Button>()!;
        button.Stake = what == "it was free" ? Stake.Nothing : Stake.Once;
        stage.Seconds(2);
        button.Stake = Stake.Once;
        if (what == "it was for something else") button.MarkAsNew();
        stage.Seconds(0.5);
        stage.Tap(Vector2.Zero);
        Assert.Empty(taps);
        stage.Tap("buy");
        Assert.Equal(["buy"], taps);
    }

    [Fact]
    public void WhatIsLeftOfAHalfCoveredOfferCanBeBought()
    {
        Add("buy", 0, 0).Get<Button>()!.Stake = Stake.Once;
        var cover = new SceneObject("cover", 600, 100) { new TouchArea() };
        screen.Add(cover);
        cover.Position = new(0, -30);
        stage.Seconds(1);
        stage.Tap(new Vector2(0, 0.4f));
        Assert.Equal(["buy"], taps);
    }

    [Fact]
    public void AButtonThatDoesntAnswerStaysAsItIs()
    {
        var button = Add("buy", 0, 0).Get<Button>()!;
        button.Stake = Stake.Once;
        bool Dips()
        {
            Pointer.Press(Vector2.Transform(default, View.ToWindow));
            stage.Seconds(0.1);
            bool dips = !button.Pose.IsIdentity;
            Pointer.Release(Vector2.Transform(default, View.ToWindow));
            stage.Seconds(0.5);
            return dips;
        }
        stage.Seconds(0.5);
        Assert.False(Dips());
        Assert.Empty(taps);
        Assert.True(Dips());
        Assert.Equal(["buy"], taps);
        Assert.False(Dips());
    }

    [Fact]
    public void EnterPaysByTheSameRule()
    {
        Add("buy", 0, 0).Get<Button>()!.Stake = Stake.Once;
        stage.Press(Key.Tab);
        stage.Seconds(0.5);
        stage.Press(Key.Enter);
        Assert.Empty(taps);
        stage.Seconds(0.6);
        stage.Press(Key.Enter);
        stage.Press(Key.Enter);
        Assert.Equal(["buy"], taps);
    }

    /// <summary>The player doesn't see that he has paid, because something covers the button.</summary>
    [Fact]
    public void WhoPressesEnterOnAndOnPaysOnce()
    {
        Add("buy", 0, 0).Get<Button>()!.Stake = Stake.Once;
        var cover = new SceneObject("cover", 600, 600) { new TouchArea() };
        stage.Press(Key.Tab);
        stage.Seconds(1);
        for (int press = 0; press < 9; press++)
        {
            if (press == 1) screen.Add(cover);
            if (press == 6) cover.Destroy();
            stage.Press(Key.Enter);
            stage.Seconds(0.6);
        }
        Assert.Equal(["buy"], taps);
    }

    [Fact]
    public void AClickNeedsPressAndReleaseOnTheSameButton()
    {
        Add("left", -100, 0);
        Add("right", 100, 0);
        stage.Drag(new(-1, 0), new(1, 0));
        Assert.Empty(taps);
        stage.Drag(new(-1.3f, 0), new(-0.7f, 0)); // a movement on the button isn't a drag if nothing there can be dragged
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
        Add("below the window", 0, -1000);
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
