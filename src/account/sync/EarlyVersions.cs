using System.Globalization;

namespace Zephra;

/// <summary>
/// Early versions kept the computer's values among the player's, and a period's values without their period. What they have left on a disk
/// or on the services is put in its place, once. Nothing new belongs here.
/// </summary>
static class EarlyVersions
{
    /// <summary>What their records told of the player in members of their own.</summary>
    internal sealed class Record
    {
        public int lastEventYear, dailyRewards, adventureStage, adventureClears;
        public List<string>? eventRewards, receivedGifts;
        public DateTime? lastDailyReward, lastMission, adventureEnd;
    }

    static readonly string[] keysOfComputer =
    [
        "DeviceUniqueId", "VRX_DEVICE_ID", "InstallVersion", "InstallPrefix", "CurrentVersion", "installed", "lastPlayed",
        "publishertransfer_before_publisher_key", "DataSet_ManualSet", "Profile.userLv", "TOS_Agreed", "Targeting_Ads_Agreed",
        "targeting_ads_agreed_time", "QARTHMODULE_LOCALIZATION_LANGUAGE", "LOCAL_PUSH_STATE", "UPDATE_NUMBER", "storeupdate_lastversion",
        "vondo_first_user", "levelmigration", "USE_TEST_DB", "ltv", "ActionEventConfigDataSet", "DID_SEND_TOS_AGREE",
        "ConnectionStepFirstInterstitial", "GDPR_Agreed", "Kz_TermsAgree",
    ];

    /// <summary>What such keys begin with.</summary>
    static readonly string[] beginnings =
        ["Sound.", "Window.", "ControlCenter_", "AEO_", "AccumSession", "DailySession", "total_purchase_", "iaa_"];

    static readonly Kept<bool> isSorted = new("VALUES_SORTED") { StaysHere = true };

    /// <summary>With every start, before anything is read.</summary>
    public static void Sort()
    {
        if (isSorted.Value) return;
        Preferences.Together(static () =>
        {
            foreach (var (key, value) in Preferences.Copy())
                if (keysOfComputer.Contains(key) || Array.Exists(beginnings, key.StartsWith)) Move(key, DeviceSettings.Place(key), value);
            SortPlayers();
            isSorted.Value = true;
        });
    }

    /// <summary>Of a record from the services: what it says besides the levels.</summary>
    public static void TakeOver(Record record)
    {
        foreach (string reward in record.eventRewards ?? []) Preferences.SetInt($"{record.lastEventYear}_{reward}", 1);
        if (record.receivedGifts is { } gifts) Preferences.SetText("RECEIVED_GIFTS", Json.Saved.Write(gifts));
        Preferences.SetInt("REARD7_GET_COUNT", record.dailyRewards);
        Set("REWARD7_GET_DAY", record.lastDailyReward);
        if (record.lastMission is { } day) new Kept<bool>("MISSION_COMPLETE_KEY").In(Period.NumberOf(day)).Value = true;
        SortPlayers();
    }

    static void Set(string key, DateTime? date)
    {
        if (date is { } known) Preferences.SetText(key, known.ToString(CultureInfo.InvariantCulture));
    }

    static void SortPlayers()
    {
        if (Date("REWARD7_GET_DAY") is { } last) Daily7RewardManager.days.Set(Preferences.GetInt("REARD7_GET_COUNT", 1), last);
        if (Date("custom_last_played") is { } seen) WelcomeBackManager.seen.Set(1, seen.ToLocalTime());
        if (Date("MISSION_START_DAY_KEY") is { } drawn)
            Belong(Period.NumberOf(drawn), "LAST_MISSION_INDEX_KEY", "MISSION_COMPLETE_KEY", "MISSION_COLLECT_COUNT_KEY");
        foreach (string key in (string[])["REWARD7_GET_DAY", "REARD7_GET_COUNT", "custom_last_played", "WELCOMEBACK_LAST_DAY",
            "MISSION_START_DAY_KEY", "DAILY_MISSION_RESET", "LAST_SEEN_TIME", "BEFORE_TIME_LEAPS"]) Preferences.Delete(key);
    }

    static DateTime? Date(string key) =>
        DateTime.TryParse(Preferences.GetText(key), CultureInfo.InvariantCulture, out var date) ? date : null;

    static void Belong(int period, params string[] keys)
    {
        foreach (string key in keys)
            if (Preferences.Find(key) is { } value) Move(key, $"{key}@{period}", value);
    }

    static void Move(string from, string to, object value)
    {
        Preferences.Delete(from);
        Preferences.Set(to, value);
    }
}
