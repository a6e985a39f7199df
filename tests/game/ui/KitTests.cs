/*
 * Checks the building blocks of the interface: popups and their order, the blocker behind a
 * bubble, toasts, the loading text of a list and gauges. Two small popups, Firm and Light, differ
 * just in whether a tap beside them closes them. A popup's task completes when it is closed, so
 * the tests keep the task, move the stage on and then read the answer.
 */
using System.Numerics;
using Kit = QarthPlatform.Trovan.Kit;

namespace Zephra.Game.Tests;

public sealed class KitTests
{
    /// <summary>
    /// Gives both test popups a look that reports taps outside, and makes the token for leaving
    /// readable from the tests.
    /// </summary>
    abstract class Popup : Kit.BasePopupHandler<string>
    {
        protected Popup() => Look.Popup(this, OnClickOutside);
        public CancellationToken Cancellation => Leaving;
    }

    sealed class Firm : Popup
    {
        public static Task<string?> Open(bool inTurn = false) => Open<Firm>(inTurn: inTurn);
    }

    sealed class Light : Popup
    {
        public static Task<string?> Open() => Open<Light>();

        protected override bool HandleClickOutside => true;
    }

    readonly Stage stage = new();

    public KitTests()
    {
        // Escape reaches the popups through this handler. The stage is made by a field
        // initializer, so it exists before this line runs.
        new SceneObject("keys") { new EscapeButtonHandler() }.SetParent(null);
    }

    void TapBeside()
    {
        stage.Tap(new Vector2(0, 5));
        stage.Seconds(0.3);
    }

    static Popup Current => (Popup)PopupManager.CurrentPopup!;

    [Fact]
    public void Only_some_popups_close_by_a_tap_beside()
    {
        var first = Light.Open();
        stage.Seconds(0.3);
        var second = Firm.Open();
        stage.Seconds(0.3);
        // Taken while Firm is open, since Current is another popup once Firm has closed.
        var cancellation = Current.Cancellation;
        TapBeside();
        Assert.False(second.IsCompleted);
        stage.Press(Key.Escape);
        Assert.Null(stage.Until(second));
        Assert.True(cancellation.IsCancellationRequested);
        stage.Seconds(0.7);
        // Light has been below all the time and now gets the tap, which closes it with null as its
        // answer.
        TapBeside();
        Assert.Null(stage.Until(first));
    }

    [Fact]
    public void A_popup_that_waits_follows_the_one_that_is_closed()
    {
        // With inTurn, Firm waits until Light is closed instead of covering it.
        var (first, second) = (Light.Open(), Firm.Open(inTurn: true));
        stage.Seconds(0.3);
        PopupManager.Close("first");
        stage.Seconds(0.6);
        Assert.IsType<Firm>(Current);
        PopupManager.Close("second");
        Assert.Equal(("first", "second"), (stage.Until(first), stage.Until(second)));
        Assert.Null(World.Find(nameof(Light)));
    }

    [Theory]
    [InlineData("greenBtn", false)]
    [InlineData("redBtn", true)]
    public void The_red_button_means_true(string button, bool result)
    {
        // The answer hangs on the button and not on its caption: green gives false, red gives
        // true.
        var answer = CommonTwoButtonPopup.Open("SURE?", "Sure?", "PROMOTE", "CANCEL");
        stage.Seconds(0.3);
        stage.Tap(button);
        Assert.Equal(result, stage.Until(answer));
    }

    [Fact]
    public void A_blocker_keeps_the_pointer_from_what_is_below()
    {
        int taps = 0;
        var bubble = new SceneObject("bubble", 1, 1) { new Canvas(10) };
        bubble.SetParent(null);
        // Moves the bubble away from the point that TapBeside taps, so the tap meets the blocker,
        // which is sorted at 9, just below the bubble's 10.
        bubble.WorldPosition = new(1, 3);
        Kit.UIBlocker.Setup(bubble, () => taps++, 9);
        // A second Setup must not add a second blocker or callback: one tap still counts once.
        Kit.UIBlocker.Setup(bubble, () => taps++, 9);
        stage.Frames();
        TapBeside();
        Assert.Equal(1, taps);
        Kit.UIBlocker.Hide(bubble);
        TapBeside();
        Assert.Equal(1, taps);
    }

    [Fact]
    public void A_toast_takes_the_place_of_the_last_and_ends_by_itself()
    {
        MessageBoxAnim.Show("Copied!", 2000);
        stage.Seconds(0.5);
        MessageBoxAnim.Show("Copied!", 1000);
        Assert.Equal(1, Toasts());
        // The second toast is 1.3 seconds old here and still seen, as it takes a moment to go
        // after its 1000 ms. At 1.5 seconds it is gone.
        stage.Seconds(1.3);
        Assert.Equal(1, Toasts());
        stage.Seconds(0.2);
        Assert.Equal(0, Toasts());
        MessageBoxAnim.Show("Copied!");
        MessageBoxAnim.Show("Copied!", killPrev: false);
        Assert.Equal(2, Toasts());
        MessageBoxAnim.Kill();
        // Two calls of Kill end just one of the two toasts.
        MessageBoxAnim.Kill();
        Assert.Equal(1, Toasts());

        static int Toasts() => World.All<MessageBoxAnim>().Count();
    }

    /// <summary>The text would flash if the services answered at once. When the list is drawn again, the text stays.</summary>
    [Fact]
    public void A_list_says_after_a_moment_that_it_is_loading()
    {
        var screen = Canvas.Screen("screen", 0);
        screen.SetParent(null);
        var state = screen.ListState(0, 0, 600, 600);
        var loading = state.Loading();
        stage.Seconds(0.4);
        Assert.Equal(0, FadeEffect.FadeOf(loading).Alpha);
        stage.Seconds(0.4);
        Assert.Equal(1, FadeEffect.FadeOf(loading).Alpha);
        Assert.Equal(1, FadeEffect.FadeOf(state.Loading()).Alpha);
    }

    [Fact]
    public void A_gauge_goes_from_where_it_is()
    {
        var screen = Canvas.Screen("screen", 0);
        screen.SetParent(null);
        var bar = screen.Bar(0, 0, 200, 40);
        var gauge = bar.Owner.Add(new GaugeWithText(bar));

        gauge.UpdateGauge(2, 5, instant: true);
        Assert.Equal(("2/5", 0.4f), (bar.Label.Text, bar.Rate));
        HashSet<string> seen = [];
        // Collects each different text that is shown on the way, so a skipped or an extra number
        // would be noticed.
        gauge.UpdateGauge(5, 5, duration: 1)!.Each(() => seen.Add(bar.Label.Text));
        stage.Seconds(1.1);
        Assert.Equal(["2/5", "3/5", "4/5", "5/5"], seen);
        Assert.True(gauge.IsFull);
        // With a maximum of 0 there is nothing to animate: the result is null and the rate is 0
        // instead of a division by zero.
        Assert.Null(gauge.UpdateGauge(3, 0));
        Assert.Equal(("0/0", 0), (bar.Label.Text, bar.Rate));
    }
}
