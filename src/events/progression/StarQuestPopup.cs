namespace Zephra;

/// Balls to earn with stars. They can't be chosen yet, and it says so.
public sealed class StarQuestPopup() : NoticePopup("New balls aren't here yet.")
{
    /// The ball is one that was just earned.
    public static Task Open(string? ball = null) => Open<StarQuestPopup>();

    /// A ball is earned and can be fetched.
    public static bool HasClearStarQuest() => false;
}
