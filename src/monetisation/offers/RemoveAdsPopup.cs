namespace Zephra;

/// The offer to play without advertising. It isn't open yet.
public static class RemoveAdsPopup
{
    public static bool IsShowPopup => false;
}
