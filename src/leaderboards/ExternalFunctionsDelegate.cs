using QarthPlatform.Trovan;
using QarthPlatform.Trovan.Kit;

namespace Zephra;

/// <summary>This game's player, as the boards see him, and what their screens need of its other parts.</summary>
public sealed class ExternalFunctionsDelegate : IExternalFunctionsDelegate
{
    static TeamDBController Controller => TeamDBController.Instance;

    public string MyTeamId => Controller.TeamData.UId;
    public string MyName => UserNickNameManager.GetExistingName();
    public string MyCountry => Controller.MyData.Locale;

    public static string GetTeamBadgeSprite(int badgeIndex) => Controller.GetTrovan.GetTeamBadgeSpriteKey(badgeIndex);

    public static void PlayButtonClickSound() => KzSoundHelper.Play("Pellor_button_click");

    /// <summary>A player who joins there goes on to his team.</summary>
    public static async Task ShowTeamInfoPopup(string team, TabSwiper lobby)
    {
        if (await TeamInfoPopup.Open(team, "ByLeaderboard") == JOIN_TYPE.JOIN) await lobby.GoToTab(CustomTabType.Team, playAnim: true);
    }
}
