namespace Zephra;

/// <summary>Decides when the starter kit for new players is offered. It can be bought once.</summary>
public static class StarterKitManager
{
    public const string Kit = "newstarterkit";

    /// <summary>The number of days after which the popup opens by itself again.</summary>
    const int PopupWaitDays = 10;

    internal static readonly Kept<bool> isBought = new("STARTERKIT_BUY_KEY");
    static readonly Kept<DateTime> shown = new("STARTERKIT_SHOW_POPUP_DATE_KEY");
    static readonly Kept<bool> isSeen = new("STARTERKIT_HAS_SHOWN_POPUP");

    /// <summary>Whether the player has ever seen the popup, also if they have opened it themselves.</summary>
    public static bool HasShownPopup { get => isSeen.Value; set => isSeen.Value = value; }

    public static bool CanShow() => !isBought.Value && !Preferences.Has("STARTERKIT_STATE_1") && !Preferences.Has("STARTERKIT_STATE_2");

    public static bool CanShowPopup() => CanShow() && Opening.StarterKit.IsReached && CheckDate();

    public static bool CheckDate() => (ServerTimeManager.Now - shown.Value).Days >= PopupWaitDays;

    public static void SetShownPopup() => shown.Value = ServerTimeManager.Now;

    public static void SetBuy() => isBought.Value = true;
}
