/*
 * Checks that a click is ignored if the thing under it has changed too recently for the player to
 * have seen it. Each test starts with one button that has been in the middle of the screen for a
 * second. It then changes something, clicks after a set time and counts the taps; buttons made by
 * the helper share one counter. The data sets hold changes that must cause a delay and trifles
 * that mustn't. Other tests cover holding, keys, quick series of clicks and scrolling.
 */
using System.Numerics;

namespace Zephra.Engine.Tests;

/// <summary>A click counts for what the player saw when he decided on it.</summary>
public class SightTests
{
    /// <summary>
    /// Seconds after a change at which a click must still be ignored. Twice as long must be enough.
    /// </summary>
    const float Late = 0.3f;

    readonly Stage stage = new(640, 1136);
    readonly SceneObject screen = Canvas.Screen("screen", 0), button;
    int taps;

    public SightTests()
    {
        screen.SetParent(null);
        button = Button("button");
        // Lets the button become familiar, so that only the change made by a test can cause a
        // delay.
        stage.Seconds(1);
    }

    SceneObject Button(string name, float y = 0)
    {
        var button = new SceneObject(name, 200, 80) { new Button(_ => taps++) };
        button.Position = new(0, y);
        screen.Add(button);
        return button;
    }

    /// <summary>In canvas units.</summary>
    void Click(float x = 0, float y = 0) => stage.Click(new Vector2(x, y) / Canvas.PerUnit);

    int TapsAfter(double seconds, float x = 0, float y = 0)
    {
        stage.Seconds(seconds);
        // Set to zero after the wait, so that only the click below counts.
        taps = 0;
        Click(x, y);
        return taps;
    }

    /// <summary>
    /// The data is static and exists before any test object, so each action gets the test as its
    /// argument.
    /// </summary>
    public static readonly TheoryData<string, Action<SightTests>> changes = new()
    {
        { "came", static test => test.Button("new") },
        { "came back", static test =>
        {
            // No frame passes between the two lines, yet the button has to count as new.
            test.button.Active = false;
            test.button.Active = true;
        } },
        { "moved there", static test =>
        {
            // The old button makes room, 80 high and now 100 up, while another slides into the
            // middle within 0.1 seconds.
            test.button.Position = new(0, 100);
            test.Button("next", -100).MoveTo(default, 0.1f);
        } },
        { "was covered", static test =>
        {
            var card = new SceneObject("card", 640, 1136) { new Canvas(1), new TouchArea() };
            test.screen.Add(card);
            test.stage.Seconds(1);
            // The button itself never changed, but for a second the player couldn't see it.
            card.Destroy();
        } },
        { "was switched off", static test =>
        {
            test.button.Get<Button>()!.Interactable = false;
            test.stage.Seconds(1);
            test.button.Get<Button>()!.Interactable = true;
        } },
    };

    [Theory]
    [MemberData(nameof(changes))]
    public void WhatHasJustChangedTakesNoClickForAMoment(string change, Action<SightTests> make)
    {
        _ = change;
        make(this);
        Assert.Equal(0, TapsAfter(Late));
        // The wait adds to the one before, so this click comes about 0.6 seconds after the change.
        Assert.Equal(1, TapsAfter(Late));
    }

    public static readonly TheoryData<string, Action<SightTests>> trifles = new()
    {
        { "nothing", static _ => { } },
        { "it pulses", static test => test.button.ScaleTo(1.1f, 0.1f).BackAndForth() },
        { "it slides a little", static test => test.button.MoveTo(new(0, 8), 0.2f) },
        { "another one comes beside it", static test => test.Button("new", 200) },
        { "its picture changes", static test => test.button.Add(new SceneObject("face", 100, 50) { new TouchArea() }) },
        { "it can't be seen what covered it", static test =>
        {
            var cover = new SceneObject("cover", 640, 1136) { new Canvas(1), new Glass() };
            test.screen.Add(cover);
            test.stage.Seconds(1);
            cover.Destroy();
            test.stage.Frames();
        } },
    };

    sealed class Glass : Drawable
    {
        /// <summary>
        /// Unlike the card above, this cover leaves the button in sight, so taking it away is no
        /// news to the player.
        /// </summary>
        protected internal override bool IsSeenThrough => true;
        protected internal override void Draw(SkiaSharp.SKCanvas canvas, SkiaSharp.SKRect box) { }
    }

    /// <summary>Also several quick clicks in a row, at its edge as in its middle.</summary>
    [Theory]
    [MemberData(nameof(trifles))]
    public void WhatStaysTakesEveryClick(string trifle, Action<SightTests> make)
    {
        _ = trifle;
        make(this);
        // The clicks alternate between x 0 and 90 and go through y 0, 15 and 30, all within the
        // button's half size of 100 by 40. The first comes just 0.05 seconds after the change.
        for (int i = 0; i < 10; i++) Assert.Equal(1, TapsAfter(0.05, x: i % 2 * 90, y: i % 3 * 15));
    }

    [Fact]
    public void WhoHoldsItKnowsWhatHePresses()
    {
        Button("new");
        var pixel = Vector2.Transform(default, View.ToWindow);
        Pointer.Press(pixel);
        // The press comes at once on a button that is new, but by the release the player has had
        // time to see it.
        stage.Seconds(0.6);
        Pointer.Release(pixel);
        stage.Frames();
        Assert.Equal(1, taps);
    }

    [Fact]
    public void AKeyIsNoQuicker()
    {
        stage.Press(Key.Tab);
        button.Active = false;
        button.Active = true;
        Focus.Current = button.Get<Button>();
        // The first Enter comes right after the button's return and is ignored; the second, 0.6
        // seconds later, counts.
        foreach (int counted in (int[])[0, 1])
        {
            Keyboard.Down(Key.Enter);
            Keyboard.Up(Key.Enter);
            stage.Seconds(0.6);
            Assert.Equal(counted, taps);
        }
    }

    /// <summary>A hand that clicks on and on doesn't look.</summary>
    [Theory]
    [InlineData(0.15, 0)]
    [InlineData(0.4, 2)]
    [InlineData(1.1, 0)]
    public void ClicksInARowAreForWhatTheFirstOneHit(double apart, int counted)
    {
        int others = 0;
        button.Get<Button>()!.Tapped += _ =>
        {
            // The first tap swaps the button for another in the same place, where the following
            // clicks land.
            button.Active = false;
            screen.Add(new SceneObject("next", 200, 80) { new Button(_ => others++) });
        };
        // Each round also adds two frames of a sixtieth for the click itself. At 0.4 the clicks
        // come at about 0, 0.43, 0.87 and 1.3 seconds: the first hits the old button, and two of
        // the other three count for the new one.
        for (double time = 0; time < 1.6; time += apart + 2 / 60.0)
        {
            Click();
            stage.Seconds(apart);
        }
        Assert.Equal((1, counted), (taps, others));
    }

    /// <summary>In a list whose rows go up by one.</summary>
    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 0)]
    public void OnlyWhatThePlayerHasScrolledHimselfIsKnownAtOnce(bool isByPlayer, int counted)
    {
        var rows = new SceneObject("rows", 600, 2000);
        for (int i = 0; i < 10; i++)
        {
            var row = new SceneObject($"row {i}", 600, 120) { new Button(_ => taps++) };
            row.Position = new(0, 900 - 120 * i);
            rows.Add(row);
        }
        screen.Add(new SceneObject("list", 600, 1000) { new ScrollView(rows), new Clip(), rows });
        stage.Seconds(1);
        if (isByPlayer)
        {
            Pointer.Move(new(320, 568));
            Pointer.Wheel(new(0, -1));
        }
        else rows.Position += new Vector2(0, 120);
        stage.Seconds(Late);
        taps = 0;
        Click();
        Assert.Equal(counted, taps);
    }
}
