namespace Zephra;

/// Opens and closes the popups of the team screens. A closed one is gone: its next show starts from the template.
public static class PopupUtility
{
    /// The callback hears what the popup was closed with.
    public static void Show(string popupName, object? param = null, Action<object?>? closeCallback = null) =>
        PopupManager.Show(popupName, param, closeCallback);

    /// Ends with what the popup was closed with, or with PopupManager.Refused.
    public static Task<object?> ShowAsync(string popupName, object? param = null) => PopupManager.ShowAsync(popupName, param);

    /// Waits for its turn where another popup is open.
    public static void Queue(string popupName, object? param = null, Action<object?>? closeCallback = null) =>
        PopupManager.Queue(popupName, param, closeCallback);

    /// The top popup; the one that waits behind it follows.
    public static void Close(object? param = null) => PopupManager.Close(param, destroy: true);
}
