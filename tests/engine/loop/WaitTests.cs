/*
 * Drives routines, moves and awaited tasks by calling Loop.Frame by hand, and reads their progress
 * from the strings they add to calls. Each test starts from a reset World and a manual Clock. Most
 * expectations are counts of frames or physics steps, so a change in when the loop resumes
 * something shows up as a wrong last entry.
 */
using static Zephra.Engine.Tests.FrameByFrame;

namespace Zephra.Engine.Tests;

public sealed class WaitTests
{
    readonly List<string> calls = [];

    public WaitTests()
    {
        World.Reset();
        Clock.SetManual(new(2026, 1, 1));
    }

    sealed class Thing : Component;

    /// <summary>
    /// SetParent(null) puts the object into the world; a routine needs a component whose object is
    /// there.
    /// </summary>
    static Thing NewThing()
    {
        var thing = new Thing();
        new SceneObject("thing") { thing }.SetParent(null);
        return thing;
    }

    IEnumerator<Wait> Steps(Routine? other = null)
    {
        calls.Add("start");
        yield return Wait.Frame;
        calls.Add("frame");
        yield return Wait.Seconds(0.1);
        calls.Add("seconds");
        yield return Wait.Step;
        calls.Add("step");
        if (other != null) yield return Wait.For(other);
        calls.Add("end");
    }

    /// <summary>
    /// Run goes to the first yield at once, hence "start" before any frame. Frame 1 gives "frame";
    /// 0.1 seconds then take five frames of 0.02, so four are not enough and the fifth gives
    /// "seconds". The next frame has a step, which leads through "step" to "end".
    /// </summary>
    [Fact]
    public void Routines_wait_for_what_they_yield()
    {
        var thing = NewThing();
        thing.Run(Steps());
        Assert.Equal(["start"], calls);
        Frames(1);
        Assert.Equal("frame", calls[^1]);
        Frames(4);
        Assert.Equal("frame", calls[^1]);
        Frames(1);
        Assert.Equal("seconds", calls[^1]);
        Frames(1);
        Assert.Equal("end", calls[^1]);
    }

    /// <summary>
    /// Each frame now carries 0.06 seconds of game time. Frame 1 gives "frame", frames 2 and 3
    /// bring 0.12 and so pass the wait of 0.1, and frame 4 has the step that leads to "end".
    /// </summary>
    [Fact]
    public void Fast_play_shortens_waits_and_repeats_steps()
    {
        Clock.Scale = 3;
        var thing = NewThing();
        thing.Run(Steps());
        Frames(4);
        Assert.Equal("end", calls[^1]);
    }

    /// <summary>
    /// A step lasts 0.02 seconds: 0.24 are 12 steps and 0.3 are 15. Wait.Frame in a routine run in
    /// steps lasts one step, hence 16. Frames of 0.1 hold five steps, those of 1/60 sometimes none.
    /// </summary>
    [Theory]
    [InlineData(0.1)]
    [InlineData(1 / 60.0)]
    public void What_goes_in_steps_ends_in_the_same_one_at_any_frame_rate(double frame)
    {
        var thing = NewThing();
        thing.RunInSteps(Steps());
        thing.Owner.MoveTo(new(1, 0), 0.24f).InSteps().Then(() => calls.Add($"moved {Physics.Arena.Steps}"));
        for (double time = 0; time < 0.5; time += frame)
        {
            Loop.Frame(frame);
            // The move's callback has to come in the very frame in which the object arrives,
            // neither earlier nor later.
            Assert.Equal(calls.Count > 0, thing.Owner.X == 1);
        }
        Assert.Equal(["moved 12", "seconds 15", "end 16"], calls);

        IEnumerator<Wait> Steps()
        {
            yield return Wait.Seconds(0.3);
            calls.Add($"seconds {Physics.Arena.Steps}");
            yield return Wait.Frame;
            calls.Add($"end {Physics.Arena.Steps}");
        }
    }

    [Fact]
    public void A_routine_can_be_held_up()
    {
        int turns = 0;
        var routine = NewThing().Run(Steps());
        Frames(2);
        routine.IsPaused = true;
        Frames(5);
        Assert.Equal(2, turns);
        routine.IsPaused = false;
        Frames(1);
        Assert.Equal(3, turns);

        IEnumerator<Wait> Steps()
        {
            // The increment runs only on resuming, so turns counts the frames that the routine
            // got.
            for (;; turns++) yield return Wait.Frame;
        }
    }

    /// <summary>An answer from the network doesn't come sooner if the game is in fast-forward.</summary>
    [Fact]
    public async Task Patience_is_measured_in_real_time()
    {
        Clock.Scale = 3;
        var answer = new TaskCompletionSource();
        Assert.True(await Task.CompletedTask.InTime(9));
        var isInTime = answer.Task.InTime(9);
        double waited = 0;
        // If the limit ran at triple speed, 9 seconds would be over after six of these frames,
        // with waited at only 3.
        for (; !isInTime.IsCompleted; waited += 0.5) Frames(1, 0.5);
        Assert.True(waited >= 9);
        Assert.False(await isInTime);
    }

    /// <summary>Otherwise it would depend on the machine's load how many frames run before the code goes on.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task What_is_awaited_in_time_goes_on_in_the_same_frame(bool isInTime)
    {
        bool isOver = false;
        // A limit of zero doesn't complete the wait at once either; both cases are settled by the
        // one frame below.
        var waiting = After.Until(() => isOver).InTime(isInTime ? 9 : 0);
        Assert.False(waiting.IsCompleted);
        isOver = isInTime;
        Frames(1);
        Assert.True(waiting.IsCompleted);
        Assert.Equal(isInTime, await waiting);
    }

    [Fact]
    public void Routines_end_when_their_object_is_switched_off()
    {
        var thing = NewThing();
        var routine = thing.Run(Steps());
        thing.Owner.Active = false;
        thing.Owner.Active = true;
        // Twenty frames would be plenty for Steps to finish, so the lone "start" proves that
        // switching on again doesn't revive it.
        Frames(20);
        Assert.True(routine.IsDone);
        Assert.Equal(["start"], calls);
    }

    [Fact]
    public void A_routine_may_switch_its_object_off_in_its_first_lines()
    {
        var thing = NewThing();
        // The routine is ended while Run is still executing its first lines, so Run has to return
        // one that is already done.
        Assert.True(thing.Run(Leave()).IsDone);
        Frames(2);
        Assert.Empty(calls);

        IEnumerator<Wait> Leave()
        {
            thing.Owner.Active = false;
            yield return Wait.Frame;
            calls.Add("still there");
        }
    }

    /// <summary>
    /// Three troublemakers share the loop with a normal routine: a condition that throws and then
    /// throws again in its finally block, a task that never stops yielding, and a failing Settling
    /// listener.
    /// </summary>
    [Fact]
    public void What_fails_or_never_ends_costs_neither_the_frame_nor_the_others()
    {
        var vain = NewThing().Run(WaitInVain());
        Hurry().Forget();
        Loop.Settling += Settle;
        NewThing().Run(Steps());
        Frames(10);
        Loop.Settling -= Settle;
        Assert.True(vain.IsDone);
        Assert.Equal("end", calls[^1]);

        IEnumerator<Wait> WaitInVain()
        {
            try
            {
                yield return Wait.Until(() => throw new("oops"));
            }
            finally
            {
                throw new("oops");
            }
        }

        // A frame that ran continuations until none were left would never end here.
        async Task Hurry()
        {
            while (true) await Task.Yield();
        }

        void Settle() => throw new("oops");
    }

    async Task WaitForAll()
    {
        calls.Add("start");
        await After.Frame();
        calls.Add("frame");
        await After.Seconds(0.1);
        calls.Add("seconds");
        await Task.Run(() => Thread.Sleep(1));
        calls.Add(Loop.IsMainThread ? "main" : "elsewhere");
    }

    [Fact]
    public void Awaited_tasks_come_back_to_the_frame_loop()
    {
        var task = WaitForAll();
        Assert.Equal(["start"], calls);
        Frames(1);
        Assert.Equal("frame", calls[^1]);
        Frames(6);
        Assert.Contains("seconds", calls);
        // The sleep is on another thread, so the number of frames needed is unknown; the minute
        // only limits a failing run.
        SpinWait.SpinUntil(() =>
        {
            Frames(1);
            return task.IsCompleted;
        }, TimeSpan.FromMinutes(1));
        Assert.Equal("main", calls[^1]);
    }

    [Fact]
    public void A_completion_runs_after_the_rest_of_its_caller()
    {
        // The option keeps SetResult from running the listener inline, ahead of the caller's next
        // line.
        var done = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        Listen().Forget();
        done.SetResult();
        calls.Add("caller's rest");
        Frames(1);
        Assert.Equal(["caller's rest", "heard"], calls);

        async Task Listen()
        {
            await done.Task;
            calls.Add("heard");
        }
    }

    [Fact]
    public void Long_work_is_spread_over_frames()
    {
        Loop.FrameBudget = 0;
        try
        {
            // The first "part" is added within this call, before any frame, because an async
            // method runs synchronously up to its first pending await.
            Work().Forget();
            Loop.Post(() => calls.Add("other"));
            Frames(1);
            Assert.Equal(["part"], calls); // the frame has no time left for the posted action
            Frames(1);
            Assert.Equal(["part", "other"], calls);
            Frames(4);
            Assert.Equal(["part", "other", "part", "part"], calls);
        }
        finally
        {
            // The budget is static, so leaving it at zero would slow the loop for later tests.
            Loop.FrameBudget = double.PositiveInfinity;
        }

        async Task Work()
        {
            for (int part = 0; part < 3; part++, await After.FrameIfBusy()) calls.Add("part");
        }
    }

    [Fact]
    public void A_frame_that_has_much_to_draw_leaves_the_rest_to_the_next()
    {
        Loop.Post(() => calls.Add("rest"));
        // Holds back the posted action for one frame only.
        Loop.PostponeContinuations();
        Frames(1);
        Assert.Empty(calls);
        Frames(1);
        Assert.Equal(["rest"], calls);
    }

    [Fact]
    public void A_cancelled_wait_ends_and_what_follows_does_not_run()
    {
        using var cancel = new CancellationTokenSource();
        var sleep = Sleep();
        cancel.Cancel();
        Frames(2);
        Assert.True(sleep.IsCanceled);
        Assert.Empty(calls);

        async Task Sleep()
        {
            // Cancelling makes this await throw, which ends the task as cancelled before the next
            // line.
            await After.Seconds(100, cancel.Token);
            calls.Add("woke");
        }
    }
}
