namespace Zephra;

/// The offer to new players. It isn't open yet.
public static class StarterKitManager
{
    public static bool CanShowPopup => false;

    /// It has been shown now.
    public static void SetShownPopup() { }
}
