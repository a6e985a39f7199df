/*
 * Copies the three flags about teams between the static managers that hold them on the device and
 * a UserTeamData. A new flag needs a line in both directions, or it's lost on one way.
 */
namespace Zephra;

sealed class UserTeamDataConverter() : DataConverterBase<UserTeamData>("teamdata")
{
    public override UserTeamData LoadFromClient() => new()
    {
        hasShownTutorial = TeamManager.HasShownTutorial, hasEverJoinTeam = TeamManager.HasEverJoinTeam,
        hasEverChangedName = UserNickNameManager.HasEverChangedName,
    };

    protected override void SaveToClient(UserTeamData data)
    {
        TeamManager.HasShownTutorial = data.hasShownTutorial;
        TeamManager.HasEverJoinTeam = data.hasEverJoinTeam;
        UserNickNameManager.HasEverChangedName = data.hasEverChangedName;
    }
}
