namespace Zephra;

/// Balls to earn with stars. The quest isn't open yet.
public static class StarQuestPopup
{
    /// A ball is earned and can be fetched.
    public static bool HasClearStarQuest() => false;
}
