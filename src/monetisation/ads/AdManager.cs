namespace Zephra;

/// The one way to advertisements: says whether there is one now, and shows it.
public static class AdManager
{
    /// Null where there are none.
    public static Video? VideoInst { get; set; }

    public static bool IsPossibleToShowVideo() => VideoInst is { IsLoaded: true };

    /// The zone says what for. The callback comes always, once, and never within this call.
    public static void ShowVideo(string zone, Action<Video.Result> onClose) => ShowVideoAsync(zone, onClose).Forget();

    static async Task ShowVideoAsync(string zone, Action<Video.Result> onClose)
    {
        var result = Video.Result.NOT_POSSIBLE_TO_SHOW;
        if (IsPossibleToShowVideo())
        {
            var closed = new TaskCompletionSource<Video.Result>(TaskCreationOptions.RunContinuationsAsynchronously);
            using var _ = ScreenLock.Lock();
            try
            {
                VideoInst!.Show(zone, result => closed.TrySetResult(result));
                result = await closed.Task;
            }
            catch (Exception e)
            {
                Debugger.Error($"The video for {zone} failed", e);
                result = Video.Result.SHOW_FAILED;
            }
        }
        await After.Frame();
        onClose(result);
    }
}
