namespace Zephra;

/// <summary>
/// What belongs to the computer and not to the player, among all that the preferences keep. Another player finds it as it was.
/// </summary>
static class DeviceSettings
{
    static readonly string[] keys =
    [
        "DeviceUniqueId", "VRX_DEVICE_ID", "InstallVersion", "InstallPrefix", "CurrentVersion", "installed", "lastPlayed",
        "publishertransfer_before_publisher_key", "DataSet_ManualSet", "Profile.userLv", "TOS_Agreed", "Targeting_Ads_Agreed",
        "targeting_ads_agreed_time", "QARTHMODULE_LOCALIZATION_LANGUAGE", "LOCAL_PUSH_STATE", "UPDATE_NUMBER", "storeupdate_lastversion",
        "vondo_first_user", "levelmigration", "USE_TEST_DB", "ltv", "ActionEventConfigDataSet", "DID_SEND_TOS_AGREE",
        "ConnectionStepFirstInterstitial",
        "GDPR_Agreed", "Kz_TermsAgree",
    ];

    /// <summary>What such keys begin with. What an installation brings in, and how much it's played, is counted whoever plays.</summary>
    static readonly string[] beginnings =
        ["Sound.", "Window.", "ControlCenter_", "AEO_", "AccumSession", "DailySession", "total_purchase_", "iaa_"];

    public static void KeepOnly() => Preferences.DeleteAllBut(static key => keys.Contains(key) || Array.Exists(beginnings, key.StartsWith));
}
