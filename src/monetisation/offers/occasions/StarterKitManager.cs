namespace Zephra;

/// <summary>A bundle for new players, offered once.</summary>
public static class StarterKitManager
{
    /// <summary>From that level on the popup comes by itself, so many days apart.</summary>
    const int OpenLevel = 8, PopupWaitDays = 10;

    const string BoughtKey = "STARTERKIT_BUY_KEY";

    /// <summary>What earlier versions sold.</summary>
    static readonly string[] formerKeys = ["STARTERKIT_STATE_1", "STARTERKIT_STATE_2"];

    static readonly DateTimePrefs shown = new("STARTERKIT_SHOW_POPUP_DATE_KEY");

    public static bool CanShow() => !Preferences.Has(BoughtKey) && !Array.Exists(formerKeys, Preferences.Has);

    public static bool CanShowPopup() =>
        CanShow() && Root.Data.gameData.LevelNumber >= OpenLevel && (ServerTimeManager.Now - shown.Get()).Days >= PopupWaitDays;

    public static void SetShownPopup() => shown.Set(ServerTimeManager.Now);

    public static void SetBuy() => PrefsHelper.SetDone(BoughtKey, true);
}
