/*
 * Checks the pool that lends scene objects by name, and the smaller ObjectRecycler. The pool is
 * static, so the constructor resets the world and then registers the Ball template that the tests
 * draw on. An abandoned item is switched off at once but becomes free only when a frame has run,
 * unless it is abandoned immediately; many of the tests turn on that difference.
 */
namespace Zephra.Game.Tests;

public sealed class PoolTests
{
    public PoolTests()
    {
        World.Reset();
        Templates.Add("Ball", () => new SceneObject("Ball"));
    }

    static void Frame() => Loop.Frame(0.02);

    [Fact]
    public void An_abandoned_item_is_free_once_the_frame_has_run()
    {
        var first = Pool.GetItem("Ball");
        Pool.Abandon(first);
        Assert.False(first.Active);
        Assert.NotSame(first, Pool.GetItem("Ball"));
        Frame();
        // Names are found whatever their case.
        Assert.Same(first, Pool.GetItem("BALL"));
        Assert.True(first.IsLive);
    }

    [Fact]
    public void An_item_abandoned_immediately_is_free_at_once_and_stays_with_its_next_user()
    {
        var ball = Pool.GetItem("Ball");
        // This return is still pending when the ball gets its next user. AbandonImmediate has to
        // cancel it, or the frame below would take the ball away again.
        Pool.Abandon(ball);
        Pool.AbandonImmediate(ball);
        var parent = new SceneObject("Board");
        parent.SetParent(null);
        Assert.Same(ball, Pool.GetItem("Ball", parent));
        Frame();
        Assert.True(Pool.IsOccupied(ball));
        Assert.Same(parent, ball.Parent);
    }

    [Fact]
    public void Items_that_went_with_their_scene_are_replaced()
    {
        var lost = Pool.GetItem("Ball");
        // The count includes the item in use, so two are added. The destroyed one must not join
        // them when it is abandoned, and the third request has to make a new one.
        Pool.WarmUpItem("Ball", 3);
        lost.DestroyNow();
        Pool.Abandon(lost);
        Frame();
        Assert.Equal(2, Pool.GetPreparedItemCount("Ball"));
        for (int i = 0; i < 3; i++) Assert.False(Pool.GetItem("Ball").IsDestroyed);
    }

    [Fact]
    public void A_free_item_that_was_switched_on_is_not_handed_out()
    {
        var ball = Pool.GetItem("Ball");
        Pool.AbandonImmediate(ball);
        // Whoever switches a free item on is treated as its user, so it counts as in use.
        ball.Active = true;
        Assert.NotSame(ball, Pool.GetItem("Ball"));
        Assert.Same(ball, Pool.GetUsingItems("ball")[0]);
    }

    [Fact]
    public void Warming_up_fills_up_to_a_count_and_by_record_adds_to_it()
    {
        Pool.GetItem("Ball");
        Pool.WarmUpItem("Ball", 5);
        Assert.Equal(4, Pool.GetPreparedItemCount("Ball"));
        List<(int, int)> progress = [];
        // The record's 2 come on top of the 4 free items. Progress is told before the first item
        // and after each, and all of it without a frame in between.
        Pool.WarmUpByRecordAsync([new("Ball", 2)], (done, total) => progress.Add((done, total))).Forget();
        Assert.Equal([(0, 2), (1, 2), (2, 2)], progress);
        Assert.Equal(6, Pool.GetPreparedItemCount("Ball"));
    }

    [Fact]
    public void An_unknown_name_is_refused_and_harms_nothing()
    {
        Assert.Throws<ArgumentException>(() => Pool.GetItem("Bal"));
        // The failed request must not leave an entry behind under the wrong name.
        Assert.False(Pool.Contains("Bal"));
        Assert.True(Pool.GetItem("Ball").IsLive);
    }

    interface ISailEvent : ISubjectEvent;

    sealed class Listener : IPoolEvent, ISailEvent
    {
        public readonly List<string> Heard = [];
        public void OnInstantiate(string itemName, InstantiateReason reason) => Heard.Add($"new {itemName}");
        public void OnGetItem(string itemName) => Heard.Add($"get {itemName}");
        public void OnAbandon(string itemName) => Heard.Add($"abandon {itemName}");
        public void OnClearPool() => Heard.Add("clear");
    }

    [Fact]
    public void Listeners_hear_what_comes_and_goes()
    {
        var (subjects, listener) = (Pool.Instance.SubjectManager, new Listener());
        // Subscribes the listener for each subject interface that it implements, so it can be
        // found as an ISailEvent too.
        subjects.SubscribeSubjects(listener);
        Assert.Same(listener, Assert.Single(subjects.GetSubject<ISailEvent>()));
        var ball = Pool.GetItem("Ball");
        Assert.Same(ball, Assert.Single(Pool.GetUsingItems<Recycler>()));
        Assert.Empty(Pool.GetUsingItems<Picture>());
        Pool.ClearPool();
        Assert.True(ball.IsDestroyed);
        Pool.GetItem("Ball");
        // Ends only the pool's events, so the last item taken goes unheard.
        subjects.UnsubscribeSubjectSpecific<IPoolEvent>(listener);
        Pool.GetItem("Ball");
        Assert.Equal(["new Ball", "get Ball", "clear", "new Ball", "get Ball"], listener.Heard);
    }

    [Fact]
    public void A_record_may_begin_in_the_middle()
    {
        Clock.SetManual(new(2026, 5, 6));
        Pool.WarmUpItem("Ball", 3);
        Pool.GetItem("Ball");
        // Three items exist and one is in use by now. The recorder has to start from these numbers
        // for the next request to give 2,1.
        Pool.Instance.ApplyRecordMode();
        Pool.GetItem("Ball");
        Pool.GetRecorder()!.WriteProfile();
        Assert.Equal([new("Ball", 3)], PoolRecordManager.ReadLatestSummary());
        string profile = Directory.GetFiles(Folders.Data, "pool_deep_profile_20260506*")[0];
        Assert.EndsWith("Ball,2,1", File.ReadAllText(profile));
    }

    [Fact]
    public void A_recycler_hands_out_nothing_that_is_gone()
    {
        var recycler = new ObjectRecycler(() => new SceneObject("spark"), 2);
        var first = recycler.TakeNextFree();
        recycler.FreeObject(first);
        // Destroyed while free, so the recycler still holds it and has to pass over it.
        first.DestroyNow();
        Assert.All(Enumerable.Range(0, 3).Select(_ => recycler.TakeNextFree()), spark => Assert.False(spark.IsDestroyed));
        (int, int) counts = default;
        recycler.ObjectRecyclerChanged += (free, all) => counts = (free, all);
        // Starts afresh with two objects, whatever was taken before, so taking one leaves 1 free
        // of 2.
        recycler.Init();
        recycler.TakeNextFree();
        Assert.Equal((1, 2), counts);
    }
}
