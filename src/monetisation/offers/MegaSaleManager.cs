namespace Zephra;

/// A great sale now and then. There's none yet.
public static class MegaSaleManager
{
    public static bool CanShowPopup => false;
}
