namespace Zephra;

/// Offers an item for a video after many losses. There's no such offer yet.
public static class PlayVideoRewardPopup
{
    public static bool IsShowPopup() => false;
}
