/*
 * Plays a six-second AdPopup as the video and maps its answer: true is watched, false canceled,
 * null a failed show.
 */
namespace Zephra;

/// Videos without a service for them.
sealed class LocalVideo : Video
{
    public override bool IsLoaded => true;

    public override async Task<Result> Show(string zone)
    {
        return await AdPopup.Open("Your reward is on its way!", seconds: 6) switch
        {
            true => Result.COMPLETE_SHOW,
            false => Result.USER_CANCELED,
            null => Result.SHOW_FAILED,
        };
    }
}
