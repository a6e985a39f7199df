/*
 * Checks single tweens: easing, timing, repetition, ids, killing, waiting, failing callbacks and
 * what happens when two want the same property. A test starts tweens on the object o, moves time
 * on with Frames, by 0.02 seconds a frame, and compares exact places and the recorded calls. The
 * number of frames therefore decides the expected values: a tween of 0.2 seconds takes ten.
 */
using System.Numerics;
using SkiaSharp;
using static Zephra.Engine.Tests.FrameByFrame;

namespace Zephra.Engine.Tests;

public sealed class TweenTests
{
    readonly List<string> calls = [];
    readonly SceneObject o = new("o");

    /// <summary>
    /// The test runner makes a new instance for each test, but the world is shared, so tweens left
    /// over from the test before have to go first.
    /// </summary>
    public TweenTests()
    {
        World.Reset();
        o.SetParent(null);
    }

    [Fact]
    public void All_easings_go_from_start_to_end()
    {
        // Finds the easings by reflection, so a new static field of Ease is tested without being
        // listed here. The start of its name decides what its middle must look like.
        foreach (var field in typeof(Ease).GetFields().Where(field => field.IsStatic))
        {
            var ease = (Ease)field.GetValue(null)!;
            Assert.Equal((0f, 1f), (MathF.Round(ease.At(0), 5), MathF.Round(ease.At(1), 5)));
            // InOut has to be asked for first, because such a name also starts with "In".
            if (field.Name.StartsWith("InOut")) Assert.Equal(0.5f, ease.At(0.5f), 4);
            else if (field.Name.StartsWith("Out")) Assert.True(ease.At(0.4f) > 0.5f, field.Name);
            else if (field.Name.StartsWith("In")) Assert.True(ease.At(0.6f) < 0.5f, field.Name);
        }
        Assert.Equal(1.1f, Enumerable.Range(0, 100).Max(i => Ease.OutBack.At(i / 100f)), 2);
    }

    [Fact]
    public void A_tween_ends_in_time_and_exactly()
    {
        o.Position = new(0.1f, 0.7f);
        o.MoveTo(new(3, 4), 0.3f).Then(() => calls.Add("moved"));
        Frames(1);
        Assert.InRange(o.X, 0.2f, 0.6f); // the object moves already in the frame in which the tween was made
        // The tween lasts 15 frames: after 14 the callback must not have come, with the 15th it
        // must, and two more frames must not repeat it.
        Frames(13);
        Assert.Empty(calls);
        Frames(1);
        Assert.Equal((new Vector2(3, 4), "moved"), (o.Position, Assert.Single(calls)));
        Frames(2);
        Assert.Single(calls);
    }

    [Fact]
    public void A_tween_without_length_ends_in_the_same_frame_and_never_hangs_the_loop()
    {
        // The callback starts another tween of no length, which has to wait for the next frame;
        // otherwise the first frame would not end. So X grows by 1 a frame, and the endless tween
        // of the scale doesn't hang either.
        Again();
        o.ScaleTo(2, 0).Repeat();
        Frames(1);
        Assert.Equal((1f, 2f), (o.X, o.Scale.X));
        Frames(2);
        Assert.Equal(3f, o.X);

        void Again() => o.MoveBy(new(1, 0), 0).Then(Again);
    }

    [Fact]
    public void Fast_play_shortens_tweens_unless_they_run_in_real_time()
    {
        Clock.Scale = 2;
        o.MoveXTo(1, 0.2f).Ease(Ease.Linear);
        o.MoveYTo(1, 0.2f).Ease(Ease.Linear).InRealTime();
        // Five frames are 0.1 real seconds but 0.2 at double speed: X has arrived, while Y in real
        // time is halfway.
        Frames(5);
        Assert.Equal((1f, 0.5f), (o.X, MathF.Round(o.Y, 3)));
    }

    [Fact]
    public void Rounds_start_again_lead_back_or_go_on()
    {
        var (again, back, on) = (new SceneObject("again"), new SceneObject("back"), new SceneObject("on"));
        again.MoveXTo(1, 0.1f).Ease(Ease.Linear).Repeat(3);
        back.MoveXTo(1, 0.1f).Ease(Ease.Linear).BackAndForth(2);
        on.MoveXTo(1, 0.1f).Ease(Ease.Linear).Onward(3);
        // At 0.14 the tweens are 0.4 into their second round: one has started again at 0, one is
        // on the way back at 1 - 0.4, and one goes on from 1.
        Frames(7);
        Assert.Equal((0.4f, 0.6f, 1.4f), (MathF.Round(again.X, 3), MathF.Round(back.X, 3), MathF.Round(on.X, 3)));
        Frames(10);
        Assert.Equal((1f, 0f, 3f), (again.X, back.X, on.X));
    }

    [Theory]
    [InlineData(350, 10, 360)]
    [InlineData(-90, 180, -135)]
    [InlineData(0, 90, 45)]
    public void Turns_go_the_shorter_way(float from, float to, float halfWay)
    {
        o.Rotation = from;
        o.TurnTo(to, 0.2f).Ease(Ease.Linear);
        Frames(5);
        // The remainder leaves full turns out of account. From 350 to 10 the way is 20 degrees
        // through 360, not 340 back; at the end the rotation is the given number itself, not 370.
        Assert.Equal(0, MathF.IEEERemainder(o.Rotation - halfWay, 360), 2);
        Frames(5);
        Assert.Equal(to, o.Rotation);
    }

    [Fact]
    public void A_punch_ends_where_it_began()
    {
        // Both begin outside the expected range, so the first frame replaces them. The punch
        // swings up to about 1.5, then below 1, and must end on exactly 1.
        float largest = 0, smallest = 2;
        o.PunchScale(0.5f, 0.4f, 1).Each(() => (largest, smallest) = (Math.Max(largest, o.Scale.X), Math.Min(smallest, o.Scale.X)));
        Frames(30);
        Assert.Equal(Vector2.One, o.Scale);
        Assert.Equal(1.5f, largest, 1);
        Assert.InRange(smallest, 0.7f, 0.95f);
    }

    [Fact]
    public void A_way_along_places_has_one_pace()
    {
        // The way is 3 + 1 = 4 long, so the pace is 10 a second. Half the time leads to x = 2;
        // were the time shared equally between the places, the object would already be at the
        // corner.
        o.MoveAlong([new(3, 0), new(3, 1)], 0.4f).Ease(Ease.Linear);
        Frames(10);
        Assert.Equal(2f, o.X, 2);
        Frames(7);
        Assert.Equal((3f, 0.4f), (o.X, MathF.Round(o.Y, 2)));
        Frames(3);
        Assert.Equal(new Vector2(3, 1), o.Position);
    }

    /// <summary>
    /// The least that a tween of colours needs: a color that can be read and set. It starts
    /// transparent, with a red that AlphaTo must not touch.
    /// </summary>
    sealed class Dot : Drawable, IColored
    {
        public SKColor Color { get; set; } = new(200, 0, 0, 0);
        protected internal override void Draw(SKCanvas canvas, SKRect box) { }
    }

    [Fact]
    public void Colours_stay_in_their_range_and_alpha_leaves_the_rest_alone()
    {
        var dot = o.Add(new Dot());
        dot.AlphaTo(1, 0.1f);
        Frames(5);
        Assert.Equal(new SKColor(200, 0, 0, 255), dot.Color);
        // OutBack shoots past its end by up to a tenth, which would bring red to 200 + 55 * 1.1,
        // about 260. A byte would wrap round to almost 0 there, so the value must be held at 255.
        dot.ColorTo(new(255, 100, 0), 0.2f).Ease(Ease.OutBack);
        Frames(5);
        Assert.Equal((255, 0), (dot.Color.Red, dot.Color.Blue));
        Frames(5);
        Assert.Equal(new SKColor(255, 100, 0), dot.Color);
    }

    [Fact]
    public void Counters_show_each_value_once_and_end_exactly()
    {
        List<int> shown = [];
        // Near two billion, neighbouring floats are 128 apart, so these three numbers come out
        // right only if the counter doesn't calculate in floats.
        Tween.Count(2_000_000_001, 2_000_000_003, 0.2f, shown.Add);
        Frames(12);
        Assert.Equal([2_000_000_001, 2_000_000_002, 2_000_000_003], shown);
    }

    public static readonly TheoryData<object> Ids = ["text", 7, new SceneObject("id")];

    [Theory]
    [MemberData(nameof(Ids))]
    public void Tweens_are_found_by_their_id(object id)
    {
        // Boxes the number anew, which makes another object with the same value. Ids must
        // therefore be compared by value, not by reference.
        object same = id is int number ? number + 0 : id;
        Start();
        Frames(2);
        Tween.Pause(same);
        Frames(20);
        Assert.True(Tween.IsActive(same));
        // Two frames of ten give 0.2, and the pause holds it there. One more frame after Play
        // gives 0.3, where the kill leaves it.
        Assert.Equal(0.2f, o.X, 3);
        Tween.Play(same);
        Frames(1);
        Tween.Kill(same);
        Assert.False(Tween.IsActive(same));
        Frames(20);
        Assert.Equal(0.3f, o.X, 3);
        Start();
        Tween.Complete(same, withCallbacks: false);
        Assert.Equal((1f, 0), (o.X, calls.Count));
        Start();
        // Three tweens with the same callback have run by now, but only this completion may call
        // it: not the kill, and not the completion without callbacks.
        Tween.Complete(same);
        Assert.Equal("end", Assert.Single(calls));
        Assert.False(Tween.IsActive(same));
        Assert.False(Tween.IsActive("other"));

        Tween Start() => o.MoveXTo(1, 0.2f).Ease(Ease.Linear).Id(id).Then(() => calls.Add("end"));
    }

    [Fact]
    public void Killing_an_objects_tweens_reaches_parts_of_sequences()
    {
        var other = new SceneObject("other");
        // Killing by object reaches this tween although it has an id of its own.
        o.ScaleTo(2, 0.1f).Id("x");
        // With its only moving part gone this sequence ends, and its callback is not called. The
        // next one still has a part on the other object, so it goes on to its callback.
        var only = new Sequence().Append(o.MoveXTo(1, 0.1f)).Do(() => calls.Add("end"));
        new Sequence().Append(o.MoveYTo(1, 0.1f)).Join(other.MoveYTo(1, 0.1f)).Do(() => calls.Add("other's end"));
        Tween.Kill(o);
        Frames(10);
        Assert.Equal((Vector2.Zero, Vector2.One, 1f), (o.Position, o.Scale, other.Y));
        Assert.Equal("other's end", Assert.Single(calls));
        Assert.True(only.HasEnded);
    }

    [Fact]
    public void Tweens_of_destroyed_things_end_quietly()
    {
        var fade = o.Add(new Fade());
        // The tweens depend on the object in different ways: directly, through a component, by On,
        // and as parts of an endless sequence. All have to end without their callbacks.
        Tween[] tweens =
        [
            o.MoveXTo(1, 0.1f), fade.AlphaTo(0, 0.1f), Tween.Number(0, 1, 0.1f, _ => calls.Add("number")).On(o),
            new Sequence().Append(o.ScaleTo(1.1f, 0.1f)).Append(o.ScaleTo(1, 0.1f)).BackAndForth(),
        ];
        foreach (var tween in tweens) tween.Then(() => calls.Add("end"));
        o.Destroy();
        Frames(10);
        Assert.Empty(calls);
        Assert.All(tweens, tween => Assert.True(tween.HasEnded));
    }

    [Fact]
    public void A_sequence_outlives_what_it_has_done_with()
    {
        // The object is destroyed at 0.1, when its part of the sequence is over. The wait and the
        // last callback don't need it, so they must still come.
        new Sequence().Append(o.MoveXTo(1, 0.1f)).Do(o.Destroy).Wait(0.1f).Do(() => calls.Add("after"));
        Frames(12);
        Assert.Single(calls);
    }

    [Fact]
    public void Callbacks_may_kill_their_tween_start_others_and_fail()
    {
        // A failing callback is logged once although the tween runs for ten frames, and the tween
        // still reaches its end. With the failure of the tween of Y that makes the two errors
        // counted below.
        Tween.Number(0, 1, 0.2f, _ => throw new("oops")).Then(() => calls.Add("end after failure"));
        o.MoveXTo(1, 0.1f).Id("self").First(() => Tween.Kill("self")).Then(() => calls.Add("never"));
        // The new tween has the id of the one just killed and is started before the exception; it
        // must survive both and bring Y to 2.
        o.MoveYTo(1, 0.1f).Id("y").Then(() => { Tween.Kill("y"); o.MoveYTo(2, 0.1f).Id("y"); throw new("oops"); });
        // The id is given after the callbacks, which works because they run only when time moves
        // on.
        new Sequence().Do(() => Tween.Kill("sequence")).Do(() => calls.Add("never")).Id("sequence");
        using var log = new LogRecorder();
        Frames(12);
        Assert.Equal((new Vector2(0, 2), 2), (o.Position, log.Entries.Count(entry => entry.Level == LogLevel.Error)));
        Assert.Equal("end after failure", Assert.Single(calls));
    }

    [Fact]
    public void Awaiting_ends_with_the_end_a_kill_or_a_cancellation()
    {
        using var cancel = new CancellationTokenSource();
        // The callback of Then comes before the code that waits for Done.
        Wait("finished", o.MoveXTo(1, 0.1f).Then(() => calls.Add("then")).Done());
        Wait("killed", o.MoveYTo(1, 9).Id("y").Done());
        Wait("bound", o.ScaleTo(0, 9).Done(cancel.Token));
        Frames(5);
        Assert.Equal(["then", "finished"], calls);
        Tween.Kill("y");
        cancel.Cancel();
        var scale = o.Scale;
        Frames(2);
        // A kill lets the waiting code go on normally, a cancellation throws into it. The
        // cancellation also stops the tween itself, so the scale no longer changes.
        Assert.Equal(["then", "finished", "killed", "bound cancelled"], calls);
        Assert.Equal(scale, o.Scale);

        async void Wait(string name, Task tween)
        {
            try { await tween; }
            catch (OperationCanceledException) { name += " cancelled"; }
            calls.Add(name);
        }
    }

    [Fact]
    public void Hundreds_run_without_allocating()
    {
        for (int i = 0; i < 300; i++)
        {
            var thing = new SceneObject("thing");
            thing.MoveTo(new(i, 1), 1).Id(i).BackAndForth();
            thing.TurnBy(360, 1).Onward().Each(() => { });
            new Sequence().Append(thing.ScaleTo(2, 0.1f)).Join(thing.SizeTo(new(9), 0.1f)).Wait(0.1f).Do(() => { }).Repeat();
        }
        // The first 0.6 seconds may allocate, for instance when tweens start and lists grow. They
        // cover several rounds of the sequences, so the measured part only repeats what has
        // already happened.
        Frames(30);
        long before = GC.GetAllocatedBytesForCurrentThread();
        // Advances the tweens directly, so that nothing else in a frame is counted. The
        // measurement takes in only this thread.
        for (int i = 0; i < 100; i++) Tween.Advance();
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }

    [Fact]
    public void A_new_tween_ends_the_old_one_on_the_same_property()
    {
        o.MoveTo(new(10, 10), 1).Ease(Ease.Linear).Then(() => calls.Add("old"));
        o.ScaleTo(3, 1).Ease(Ease.Linear);
        Frames(10);
        o.MoveYTo(0, 0.2f).After(0.2f); // the old tween ends only when the new one begins
        Frames(9);
        // The old tween makes 10 a second and is still alone after 0.38 seconds, since the new one
        // waits until 0.4.
        Assert.Equal((3.8f, 3.8f), (MathF.Round(o.X, 3), MathF.Round(o.Y, 3)));
        Frames(41);
        // The new tween wants only Y, yet it ends the old one as a whole, so X stays at 4.2 as
        // well. The scale is another property and goes on to 3. A replaced tween doesn't call its
        // callback.
        Assert.Equal((4.2f, 0f, 3f), (MathF.Round(o.X, 3), o.Y, o.Scale.X));
        Assert.Empty(calls);
    }

    [Fact]
    public void A_sequence_does_not_take_up_again_what_a_new_tween_has_taken_from_it()
    {
        new Sequence().Append(o.ScaleTo(2, 0.2f)).Append(o.ScaleTo(1, 0.2f)).Join(o.MoveXTo(5, 0.2f)).Then(() => calls.Add("sequence"));
        Frames(5);
        // Takes the scale over at 0.1, before the second scaling of the sequence begins at 0.2.
        // That part must not pull the scale back to 1, while the move of X and the final callback
        // still come.
        o.ScaleTo(4, 0.3f);
        Frames(20);
        Assert.Equal((4f, 5f, "sequence"), (o.Scale.X, o.X, Assert.Single(calls)));
    }

    [Fact]
    public void A_swing_that_is_replaced_leaves_nothing_behind()
    {
        for (int i = 0; i < 5; i++)
        {
            // Each punch replaces one that is in mid-swing after 0.08 seconds. If it took the
            // scale of that moment as its base, the error would stay; the end must be exactly 1.
            o.PunchScale(0.5f, 0.3f);
            Frames(4);
        }
        Frames(15);
        Assert.Equal(1f, o.Scale.X);
    }

    [Fact]
    public void Two_tweens_share_a_property_when_they_are_told_to()
    {
        o.MoveTo(new(10, 0), 0.2f).Then(() => calls.Add("first"));
        // Without Beside this tween would end the first one, which also moves X, and "first" would
        // not be recorded.
        o.MoveXTo(5, 0.1f).Beside();
        Frames(10);
        Assert.Single(calls);
    }

    [Fact]
    public void An_elastic_tween_swings_around_its_end_ever_less()
    {
        var ease = Ease.OutElastic(1.2f, 0.3f);
        Assert.Equal((0f, 1f), (MathF.Round(ease.At(0), 5), ease.At(1)));
        Assert.Equal(0, ease.At(0.001f), 0.05f); // the object doesn't jump at the start
        // Holds the distance from the end at a thousand moments: above 0 is too far, below 0 not
        // there yet. The lowest value is looked for only after the peak, as the way there starts
        // at -1.
        float[] way = [.. Enumerable.Range(0, 1000).Select(i => ease.At(i / 1000f) - 1)];
        float above = way.Max(), below = way.Skip(Array.IndexOf(way, above)).Min();
        Assert.True(above > 0.3f && below < 0 && above > -below);
        // In the last tenth the swing must have died down to one hundredth, so that the exact end
        // doesn't come as a jolt.
        Assert.All(way[900..], rest => Assert.InRange(rest, -0.01f, 0.01f));
    }
}
