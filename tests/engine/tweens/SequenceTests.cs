/*
 * Checks the order, timing, repetition and completion of sequences with one sample, Steps, whose
 * callbacks leave letters in a shared list. Frames moves time on by 0.02 seconds a frame unless
 * told otherwise. The inserted move of Y lasts until 0.25 and so pushes back what is appended
 * later: the second move of X runs from 0.3 to 0.4, where a round ends.
 */
using static Zephra.Engine.Tests.FrameByFrame;

namespace Zephra.Engine.Tests;

public sealed class SequenceTests
{
    readonly List<string> calls = [];
    readonly SceneObject o = new("o");

    public SequenceTests() => World.Reset();

    /// <summary>
    /// Empties the list as well, so that the next check sees only what was called since this one.
    /// </summary>
    string Calls()
    {
        var text = string.Join(' ', calls);
        calls.Clear();
        return text;
    }

    /// <summary>X moves to 1 in a tenth of a second, rests for half as long, and moves to 3 in another tenth.</summary>
    Sequence Steps() => new Sequence()
        .Do(() => calls.Add("a"))
        .Append(o.MoveXTo(1, 0.1f).Ease(Ease.Linear).Then(() => calls.Add("b")))
        .Insert(0.05, o.MoveYTo(1, 0.2f).Ease(Ease.Linear).First(() => calls.Add("y")))
        .Do(() => calls.Add("c"))
        .Wait(0.05f)
        .Append(o.MoveXTo(3, 0.1f).Ease(Ease.Linear))
        .Join(new Sequence().Wait(0.05f).Do(() => calls.Add("d")));

    [Theory]
    [InlineData(0.02, 21)]
    [InlineData(0.1, 5)] // several steps within one frame
    public void Parts_run_at_their_places(double frame, int count)
    {
        Steps().Then(() => calls.Add("end"));
        Frames(count, frame);
        // The callbacks y at 0.05 and b at 0.1 fall into the same frame when a frame lasts 0.1, so
        // either order is accepted.
        Assert.Equal("a y b c d end", Calls().Replace("b y", "y b"));
        Assert.Equal((3f, 1f), (o.X, o.Y));
    }

    [Fact]
    public void A_sequence_moves_between_its_places()
    {
        Steps();
        Frames(6);
        // At 0.12 X has arrived at 1, and Y has done 0.07 of its 0.2 seconds. At 0.36 X is 0.06
        // into its second move: 1 + 2 * 0.6 = 2.2.
        Assert.Equal((1f, 0.35f), (o.X, MathF.Round(o.Y, 3)));
        Frames(12);
        Assert.Equal((2.2f, 1f), (MathF.Round(o.X, 3), o.Y));
    }

    [Fact]
    public void Rounds_start_again_lead_back_or_go_on()
    {
        // Twenty frames are one round of 0.4 seconds. Three more lead 0.06 into the second, where
        // X has started from 0 again and a and y are called anew.
        Steps().Repeat(2);
        Frames(20);
        Calls();
        Frames(3);
        Assert.Equal((0.6f, "a y"), (MathF.Round(o.X, 3), Calls()));
        Frames(20);
        Assert.Equal((3f, "b c d"), (o.X, Calls()));

        o.Position = default;
        // After 37 frames the way back has 0.06 left, so X is 0.6 as on the way out. Callbacks
        // stay silent on the way back and are called again in the third round.
        Steps().BackAndForth(3);
        Frames(20);
        Calls();
        Frames(17);
        Assert.Equal((0.6f, ""), (MathF.Round(o.X, 3), Calls()));
        Frames(23);
        Assert.Equal((3f, "a y b c d"), (o.X, Calls()));

        o.Position = default;
        // Onward adds the rounds up: 0.1 into the second one X is 3 + 1, and after three rounds 9.
        Steps().Onward(3);
        Frames(20 + 5);
        Assert.Equal(4f, o.X, 3);
        Frames(40);
        Assert.Equal((9f, 3f), (o.X, o.Y));
    }

    [Fact]
    public void Completing_a_sequence_puts_every_part_at_its_end()
    {
        Steps().Id("a").Then(() => calls.Add("end"));
        // A sequence repeated without end can still be completed: it goes to the end of one round,
        // calls its callbacks once and is gone. No frame is needed for that.
        Steps().Id("b").Repeat();
        Tween.Complete("a", withCallbacks: false);
        Assert.Equal((3f, ""), (o.X, Calls()));
        o.Position = default;
        Tween.Complete("b");
        Assert.Equal((3f, "a y b c d"), (o.X, Calls().Replace("b y", "y b")));
        Assert.False(Tween.IsActive("b"));
    }
}
