namespace Zephra;

/// <summary>What a player reads who deletes his account, in the languages in which it was written.</summary>
static class AccountDeletionView
{
    static readonly DeviceLanguage[] languages = [DeviceLanguage.English, DeviceLanguage.Korean, DeviceLanguage.Japanese];

    public static SceneObject Build()
    {
        var view = new SceneObject("AccountDeletion");
        int now = Array.IndexOf(languages, LocalizationHelper.Manager.GetLanguage());
        view.PadScroll().PadDropDown("language", PadLook.Margin, 12, 260, 52, [.. languages.Select(language => $"{language}")], Choose)
            .SetQuietly(Math.Max(0, now));
        return view;
    }

    static void Choose(int index)
    {
        LocalizationHelper.Manager.ChangeLanguage(languages[index]);
        CheatPadManager.CloseCheatPad();
    }
}
