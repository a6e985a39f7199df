namespace Zephra;

/// The boards on which players compare themselves. There are none yet.
public static class LeaderboardDataHelper
{
    public static void UploadPlayerData() { }
}
