/*
 * Checks that callers of a TimerCache share one fetch, and what they get when it fails. The tests
 * hold the fetch open with a TaskCompletionSource, so they decide when the answer comes, and
 * stage.Until runs the game until a caller's task is done.
 */
namespace Zephra.Game.Tests;

public sealed class TimerCacheTests
{
    /// <summary>The second caller asks while the first one is just getting the answer. The second one mustn't wait for ever.</summary>
    [Fact]
    public void A_caller_in_the_moment_of_an_answer_gets_it()
    {
        var stage = new Stage();
        var answer = new TaskCompletionSource<string?>();
        var cache = new TimerCache<string>(60, () => answer.Task);
        Task<string?> first = cache.GetDataAsync(), second = first;
        Loop.UseThisThread();
        answer.SetResult("race");
        // Posting makes the second call run on the loop, after the answer has been set, and not at
        // once in the test.
        Loop.Post(() => second = cache.GetDataAsync());
        Assert.Equal("race", stage.Until(first));
        Assert.Equal("race", stage.Until(second));
    }

    [Fact]
    public void Callers_who_wait_for_the_same_fetch_share_its_failure()
    {
        var stage = new Stage();
        var answer = new TaskCompletionSource<string?>();
        int fetches = 0;
        // Just the first fetch can be answered. A caller who started another one would wait
        // without end, so the test would notice it.
        var cache = new TimerCache<string>(60, () => ++fetches == 1 ? answer.Task : new TaskCompletionSource<string?>().Task);
        Task<string?>[] callers = [cache.GetDataAsync(), cache.GetDataAsync(), cache.GetDataAsync()];
        answer.SetResult(null);
        foreach (var caller in callers) Assert.Null(stage.Until(caller));
        Assert.Equal(1, fetches);
    }

    [Fact]
    public void Where_the_service_is_silent_the_fallback_answers()
    {
        var stage = new Stage();
        string? told = null, known = "known";
        var cache = new TimerCache<string>(0, () => Task.FromResult(told), () => known);
        Assert.Equal("known", stage.Until(cache.GetDataAsync()));
        known = null;
        stage.Seconds(1);
        // Now both the service and the fallback give null, so the cache repeats the last value it
        // had.
        Assert.Equal("known", stage.Until(cache.GetDataAsync()));
        told = "told";
        Assert.Equal("told", stage.Until(cache.GetDataAsync()));
    }
}
