using static Zephra.DeviceLanguage;

namespace Zephra;

/// <summary>
/// The settings of the cheat pad. `Views` are its standard tabs, beside those that other code adds. `ReferenceScale` is the screen's width
/// in the pad's units: the larger it is, the smaller is everything on the pad.
/// </summary>
public sealed record CheatPadInitializer(CheatPadView[] Views, float ReferenceScale = PadLook.Width)
{
    public static readonly CheatPadInitializer Default = new(
        [
            new("Cheat", CheatView.Build), new("Player", PlayerView.Build), new("Reminders", RemindersView.Build),
            new("Solver", SolverView.Build), new("PlayRecord", PlayRecordView.Build),
            new(ConsoleLogCheatView.Title, ConsoleLogCheatView.Build),
            new("AccountDeletion", () => LanguageView.Build("AccountDeletion", English, Korean, Japanese),
                IsOffered: () => PopupManager.IsOpen(nameof(AccountDeletionPopup))),
            new("KzConsent", () => LanguageView.Build("KzConsent",
                    English, Japanese, ChineseSimplified, German, Russian, French, Spanish, Portuguese, Italian),
                IsOffered: () => PopupManager.IsOpen(nameof(ConsentPopup))),
        ]);
}
