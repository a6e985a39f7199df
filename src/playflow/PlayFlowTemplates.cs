namespace Zephra;

/// The popups around a level, by their names.
static class PlayFlowTemplates
{
    public static void Register()
    {
        PopupTemplates.Add<ReadyPopup>();
        PopupTemplates.Add<ResultPopup>();
        PopupTemplates.Add<ClearRewardPopup>();
    }
}
