/*
 * Turns the outcome of team requests into short messages on screen. TellError is both the test and
 * the report: a caller passes in the error of its result and stops if it gets true, as the message
 * is already shown by then.
 */
namespace QarthPlatform.Trovan.Kit;

/// <summary>Tells the player why a request about teams has failed. No error is silent.</summary>
static class TeamToast
{
    const string Unstable = "Network is unstable.\nPlease try after a while.";

    public static void TellPending() => MessageBoxAnim.Show("Your request is pending for arrival");

    /// <summary>Returns whether there's an error, and shows it.</summary>
    public static bool TellError(DBErrorCode error, float y = 0)
    {
        if (error == DBErrorCode.None) return false;
        // The last two cases depend on their order. With cheats on, an error without its own text
        // shows its code; otherwise the player gets the general network message.
        MessageBoxAnim.Show(error switch
        {
            DBErrorCode.TeamIsFull => "This team is full",
            DBErrorCode.AlreadyHasJoinedTeam => "You must leave your team\nbefore joining a new one!",
            DBErrorCode.UserNotJoinTeam => "You are no longer in this team.",
            DBErrorCode.LevelIsNotEnough => "Your level is not enough for this team!",
            DBErrorCode.KickedMemberID => "This team won't take you back.",
            DBErrorCode.NotExistTeamID => "This team doesn't exist any more.",
            DBErrorCode.NoAuthority => "Your rank in the team has changed.",
            _ when CheatManager.IsCheat => Phrase.Foreign($"{error}"),
            _ => Unstable,
        }, y: y);
        return true;
    }
}
