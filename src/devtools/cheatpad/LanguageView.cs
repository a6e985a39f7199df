/*
 * Builds a tab with one drop-down, which switches the game to the chosen language and then closes
 * the pad.
 */
namespace Zephra;

/// <summary>The cheat pad's tab that changes the game's language.</summary>
static class LanguageView
{
    public static SceneObject Build(string name, params DeviceLanguage[] languages)
    {
        var view = new SceneObject(name);
        // This is -1 if the current language isn't among those offered; the drop-down then shows
        // the first one.
        int now = Array.IndexOf(languages, LocalizationHelper.Manager.GetLanguage());
        view.PadScroll().PadDropDown("language", PadLook.Margin, 12, 260, 52, [.. languages.Select(language => $"{language}")], Choose)
            .SetQuietly(Math.Max(0, now));
        return view;

        void Choose(int index)
        {
            LocalizationHelper.Manager.ChangeLanguage(languages[index]);
            CheatPadManager.CloseCheatPad();
        }
    }
}
