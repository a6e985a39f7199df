/*
 * Handles what members do to each other and to their own membership. A tap on a row opens
 * `leaderMenu`, whose choice comes back through the callback from the constructor to `Act`; that
 * asks for confirmation, calls the database under a screen lock, and logs the result.
 * `OnClickLeave` takes a similar path for the player, and closes the popup with a result.
 */
using QarthPlatform.Trovan.TeamLog;

namespace QarthPlatform.Trovan.Kit;

/// <summary>The menu for members on a team's popup.</summary>
public sealed partial class TeamInfoPopup
{
    /// <summary>Opens the menu for a member of the player's own team, if the player is its leader or a co-leader.</summary>
    void OnClickTeamMember(TeamMember member, SceneObject row)
    {
        if (!CanPress || !IsMember || member.UserId == Controller.MyData.UId || Controller.MyRank < MemberRank.CoLeader) return;
        KzSoundHelper.Play(ButtonSound);
        leaderMenu.Show(row, member, Controller.MyRank);
    }

    async Task Act(MemberAction action, TeamMember member)
    {
        string name = member.UserName;
        // The second button answers true and the first one false. "KICK" is the second button, but
        // "PROMOTE" and "DEMOTE" are the first, hence the different comparisons. Swapping the
        // texts of a dialog means changing its comparison too.
        bool isSure = action switch
        {
            MemberAction.Kick => await CommonTwoButtonPopup.Open("KICK MEMBER?",
                new("Do you want to kick\n<color=#B60000>{0}</color> out of your team?", name),
                "CANCEL", "KICK", new("<color=#B60000>{0} won't be able to join again.</color>", name)) == true,
            MemberAction.Promote => await CommonTwoButtonPopup.Open("PROMOTE CO-LEADER",
                new("Do you want to promote\n<color=#B60000>{0}</color> to\nCo-Leader?", name), "PROMOTE", "CANCEL") == false,
            _ => await CommonTwoButtonPopup.Open("DEMOTE CO-LEADER",
                new("Do you want to demote\n<color=#B60000>{0}</color> from\nCo-Leader?", name), "DEMOTE", "CANCEL") == false,
        };
        // The popup may have begun to close while the question was open, and then nothing is sent.
        if (!isSure || Leaving.IsCancellationRequested) return;
        DBErrorCode error;
        using (ScreenMultiLock.Lock("Loading..."))
            error = await (action switch
            {
                MemberAction.Kick => Controller.KickMemberAsync(member.UserId, name),
                MemberAction.Promote => Controller.PromoteMemberAsync(member.UserId, name),
                _ => Controller.DemoteMemberAsync(member.UserId),
            });
        // If the member has just left the team, nobody needs an error message: the member is gone from the list already.
        if (error is DBErrorCode.NotExistUserID or DBErrorCode.UserNotJoinTeam or DBErrorCode.AlreadyHasJoinedTeam) return;
        if (TeamToast.TellError(error)) return;
        // Demotions are not logged.
        if (action != MemberAction.Demote)
            TeamLogger.Send(action == MemberAction.Kick ? TeamLogAction.Kick : TeamLogAction.Promote, member.UserId, name);
    }

    async Task OnClickLeave()
    {
        if (await CommonTwoButtonPopup.Open("ARE YOU SURE?", "Do you want to\nleave your team?", "CANCEL", "LEAVE") != true) return;
        if (Leaving.IsCancellationRequested) return;
        TeamLogger.Send(TeamLogAction.Leave);
        DBErrorCode error;
        using (ScreenMultiLock.Lock("Loading...")) error = await Controller.LeaveTeamAsync();
        // `NONE` tells the caller of `Open` that the player has left, unlike null, which means
        // that nothing happened. `Follow` may already be closing the popup because of the changed
        // team, hence the second check.
        if (!TeamToast.TellError(error) && !Leaving.IsCancellationRequested) ClosePopup(JOIN_TYPE.NONE);
    }
}
