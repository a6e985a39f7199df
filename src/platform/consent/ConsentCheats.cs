namespace Zephra;

/// <summary>For developers: asks for consents as in Korea, in the EU or elsewhere, or shows the setting for personal ads.</summary>
static class ConsentCheats
{
    public static void Add() => CheatPadManager.AddCheatButtons("Consents",
        [.. Enum.GetValues<ConsentPopup.WindowType>().Select(type => ($"{type}", (Action)(() => Show(type))))]);

    static void Show(ConsentPopup.WindowType type)
    {
        if (PopupManager.CurrentPopup is ConsentPopup open) open.Ask(type);
        else ConsentPopup.Open(type).Forget();
        CheatPadManager.CloseCheatPad();
    }
}
