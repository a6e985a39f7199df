namespace Zephra;

/// The league of won stars. It isn't open yet.
public static class StarLeagueManager
{
    public static bool CanShow => false;
    public static bool CanShowPopup => false;
    public static bool IsEnterRanking => false;
    public static bool IsFinished => false;

    /// The player has been told of the current ranking.
    public static void SetPopupIndex() { }
}
