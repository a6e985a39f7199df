namespace Zephra;

/// <summary>
/// A button's offer of a reward for watching a video. Shows the video, or tells the player why there's none, and logs the result. `zone` is
/// the offer's name in the log of ads. `detail` is its name in the log of offers, which <see cref="ChanceInfoLogger"/> writes.
/// </summary>
public sealed class VideoOffer(string zone, string detail = "continue")
{
    ChanceInfoLogger? chance;

    /// <summary>Whether a video can be offered and shown now.</summary>
    public static bool IsWelcome => MayCome && AdManager.IsPossibleToShowVideo();

    /// <summary>
    /// Whether a video can be offered, even if it's still loading. Players who have bought something today get no such offers.
    /// </summary>
    public static bool MayCome => AdManager.HasVideos && !PurchaseManager.IsPurchaseToday();

    /// <summary>Begins to log what the player does with the offer. Called when they see it.</summary>
    public void Expose(string placement, string where, How how = How.START_EXPOSURE)
    {
        Log(placement, "Loaded");
        Follow(where, how);
    }

    public void Follow(string where, How how, bool isRepeat = false) => chance = new(where, how, isRepeat);

    /// <summary>Shows the video. Returns null if there's no connection, or no video to show.</summary>
    public async Task<Video.Result?> Watch(string placement)
    {
        if (!GlobalNetworkChecker.IsReachable)
        {
            ConnectedFailPopup.Open().Forget();
            return null;
        }
        if (!AdManager.IsPossibleToShowVideo())
        {
            ErrorPopup.Open(ErrorType.Ad).Forget();
            return null;
        }
        Log(placement, "Show");
        chance?.ChanceClassfication(Classification.REWARD, detail);
        var closed = new TaskCompletionSource<Video.Result>();
        AdManager.ShowVideo(zone, closed.SetResult);
        var result = await closed.Task;
        bool isSeen = result == Video.Result.COMPLETE_SHOW;
        if (isSeen) Log(placement, "Complete");
        chance?.EndProcessWith(isSeen ? "success" : "unknown_error");
        if (result == Video.Result.LOAD_TIMEOUT) ErrorPopup.Open(ErrorType.Ad).Forget();
        return result;
    }

    /// <summary>Ends the log of the offer. Called when the popup with the offer is closed.</summary>
    public void End()
    {
        chance?.EndProcessWith("");
        chance = null;
    }

    static void Log(string placement, string step) =>
        AnalyticsHelper.LogEvent("Video", placement, step, $"{Root.Data.gameData.LevelNumber}");
}
