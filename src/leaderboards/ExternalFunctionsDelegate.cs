using QarthPlatform.Trovan;
using QarthPlatform.Trovan.Kit;

namespace Zephra;

/// <summary>Tells the leaderboards about this game's player, and gives them access to other parts of the game.</summary>
public sealed class ExternalFunctionsDelegate : IExternalFunctionsDelegate
{
    static TeamDBController Controller => TeamDBController.Instance;

    public string MyTeamId => Controller.TeamData.UId;
    public string MyName => UserNickNameManager.GetExistingName();
    public string MyCountry => Controller.MyData.Locale;

    public static string GetTeamBadgeSprite(int badgeIndex) => Controller.GetTrovan.GetTeamBadgeSpriteKey(badgeIndex);

    public static void PlayButtonClickSound() => KzSoundHelper.Play("Pellor_button_click");

    /// <summary>Shows a team. If the player joins it, the lobby changes to the teams' tab.</summary>
    public static async Task ShowTeamInfoPopup(string team, TabSwiper lobby)
    {
        if (await TeamInfoPopup.Open(team, "ByLeaderboard") == JOIN_TYPE.JOIN) await lobby.GoToTab(CustomTabType.Team, playAnim: true);
    }
}
