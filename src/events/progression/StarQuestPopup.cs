namespace Zephra;

/// Balls to earn with stars. They can't be chosen yet, and it says so.
public sealed class StarQuestPopup() : NoticePopup("New balls aren't here yet.")
{
    /// A ball is earned and can be fetched.
    public static bool HasClearStarQuest() => false;
}
