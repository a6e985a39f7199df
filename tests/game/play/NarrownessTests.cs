/*
 * Checks the figures that are reported when a level is won, lost or continued. A listener
 * registered as an analytics sender writes the events down as text, and the test compares the
 * whole list, so an event too many fails as well.
 */
namespace Zephra.Game.Tests;

public sealed class NarrownessTests : IDisposable
{
    sealed class Listener : IAnalyticsSender
    {
        public List<string> Events { get; } = [];
        public ANALYTICS_TYPE AnalyticsType => ANALYTICS_TYPE.FIREBASE;

        /// <summary>
        /// Keeps the values in their order but not their names.
        /// </summary>
        public void SendLog(string eventName, EventParameters parameters) =>
            Events.Add($"{eventName} {string.Join(' ', parameters.Values)}");
    }

    readonly Listener listener = new();

    public NarrownessTests() => Assert.True(AnalyticsHelper.AddSender(listener));

    /// <summary>
    /// Senders are registered for the whole program, so the listener has to go before another test
    /// adds its own.
    /// </summary>
    public void Dispose() => AnalyticsHelper.RemoveSender(listener);

    [Fact]
    public void Tells_how_narrowly_a_level_ended()
    {
        var game = new TestBoard("normal 6, normal 2/normal 4").Game;
        Assert.Equal((4, 2), (game.GetCurrHeight(), game.GetCurrLineCount()));
        for (int i = 0; i < 3; i++) game.MoveBlocks();
        // Takes 3 of the board's 12 lives, after three moves down.
        game.RemoveBlocks[0].DecreaseLife(3);
        game.Play.turnCount = 3;
        game.Play.isItemUsed = true;
        listener.Events.Clear();
        CustomNarrownessLogger.SendWinLog(isClear: true, 7, levelHeight: 5);
        CustomNarrownessLogger.SendLoseLog(7);
        CustomNarrownessLogger.SendContinueUseLog(7);
        game.Play.isRevivalUsed = true;
        CustomNarrownessLogger.SendContinueUseLog(7);
        LevelInProgress.Begin(GAME_MODE.GOLDENCUP);
        CustomNarrownessLogger.SendLoseLog(7);
        // Five calls leave three events: neither continuing after a revival was used nor losing in
        // the golden cup adds one.
        Assert.Equal(["win_narrowness 7 NaN 0.75 1 0", "lose_narrowness 7 4 0.25 1 0 1 1", "continue_use 7 4 1 1"], listener.Events);
    }
}
