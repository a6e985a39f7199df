/*
 * Adds popup types to PopupTemplates, one call for each, when Register runs. The class keeps no
 * state of its own; what is stored lies in PopupTemplates.
 */
namespace Zephra;

/// The popups around a level, by their names.
static class PlayFlowTemplates
{
    public static void Register()
    {
        PopupTemplates.Add<ReadyPopup>();
        PopupTemplates.Add<ReadyBoosterTutorialPopup>();
        PopupTemplates.Add<RevivalPopup>();
        PopupTemplates.Add<ResultPopup>();
        PopupTemplates.Add<ClearRewardPopup>();
        PopupTemplates.Add<PlaySettingPopup>();
        PopupTemplates.Add<QuitPopup>();
        PopupTemplates.Add<HowToPlayPopup>();
        PopupTemplates.Add<StarQuestPopup>();
    }
}
