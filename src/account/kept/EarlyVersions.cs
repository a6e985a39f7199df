/*
 * Renames saved preferences to the keys that Kept and DeviceSettings use now, and deletes those
 * without a reader. Sort does this for what lies on the disk, TakeRecords moves the records of
 * levels to the levels' own keys, and TakeOver accepts a record from the services. TakeOver first
 * writes the record under the early keys, so that SortPlayers, which Sort uses too, converts both
 * sources in the same way. Values of a period end up under "key@number", the form in which Kept
 * looks them up.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Zephra;

/// <summary>
/// Early versions kept the computer's values among the player's, and a period's values without their period. What they have left on a disk
/// or on the services is put in its place, once. Nothing new belongs here.
/// </summary>
public static partial class EarlyVersions
{
    /// <summary>What their records told of the player in members of their own.</summary>
    internal sealed class Record
    {
        public int lastEventYear, dailyRewards, adventureStage, adventureClears;
        public List<string>? eventRewards, receivedGifts;
        public DateTime? lastDailyReward, lastMission, adventureEnd;
    }

    /// <summary>
    /// These are compared as whole keys, unlike the beginnings below. A key without "here/" counts
    /// as the player's, so one that is missing here would go on travelling to other computers.
    /// </summary>
    static readonly string[] keysOfComputer =
    [
        "DeviceUniqueId", "VRX_DEVICE_ID", "InstallVersion", "InstallPrefix", "CurrentVersion", "installed", "lastPlayed",
        "publishertransfer_before_publisher_key", "DataSet_ManualSet", "Profile.userLv", "TOS_Agreed", "Targeting_Ads_Agreed",
        "targeting_ads_agreed_time", "QARTHMODULE_LOCALIZATION_LANGUAGE", "LOCAL_PUSH_STATE", "UPDATE_NUMBER", "storeupdate_lastversion",
        "vondo_first_user", "levelmigration", "USE_TEST_DB", "ltv", "ActionEventConfigDataSet", "DID_SEND_TOS_AGREE",
        "ConnectionStepFirstInterstitial", "UUID", "Campaign", "AFSiteID", "MediaSource", "AFKeywords", "Alarm", "boottime",
        "ClearInfoLogger_SaveKey", "AnalyticsManager.STAGE_EVENT_MARKER", "ACCOUNT_DELETED", "ACCOUNT_DELETED_BY_KAIRON", "ACCOUNT_LOST",
    ];

    /// <summary>What such keys begin with.</summary>
    static readonly string[] beginnings =
    [
        "Sound.", "Window.", "ControlCenter_", "AEO_", "AccumSession", "total_purchase_", "iaa_", "LH_LOGGEDIN_TYPE", "KAIRON_NEXT_USER",
        "MIRRANE_", "Qarth_SISP_",
    ];

    /// <summary>What nobody reads any more: it would go with the player for ever.</summary>
    static readonly string[] unread =
    [
        "REWARD7_GET_DAY", "REARD7_GET_COUNT", "custom_last_played", "WELCOMEBACK_LAST_DAY", "MISSION_START_DAY_KEY", "DAILY_MISSION_RESET",
        "WEEKENDEVENT_ENDTIME", "WEEKENDEVENT_LEVELTIME", "WEEKENDEVENT_GET_FIRSTLEVEL", "END_MEDAL_RUSH_DATE_KEY", "NEW_RANKING_INDEX",
        "SEASON_PASS_LAST_PLAYED_SEASON_NUMBER", "LAST_SEEN_TIME", "BEFORE_TIME_LEAPS", "GDPR_Agreed", "Kz_TermsAgree", "UPDATE_NUM",
        "firebase_devicetoken_senddate", "DailySessionTime", "DailySessionDate", "DailySessionCount", "DailySessionCountDate",
        "PERFORMANCE_INFO_LOGGER_CONNECTION_ORDER", "PERFORMANCE_INFO_LOGGER_CONNECTION_ORDER_DATE", "STARTERKIT_STATE_1",
        "STARTERKIT_STATE_2", "SHOW_RATE", "TolvarRaceJoinCount", "LOBBY_MET",
    ];

    /// <summary>
    /// Stays here because each computer has a disk of its own to sort. If the mark were synced, a
    /// second computer would skip its own early values.
    /// </summary>
    static readonly Kept<bool> isSorted = new("VALUES_SORTED") { StaysHere = true };
    internal static readonly Kept<bool> areRecordsTaken = new("levelmigration") { StaysHere = true };

    /// <summary>With every start, before anything is read.</summary>
    public static void Sort()
    {
        if (isSorted.Value) return;
        Preferences.Together(static () =>
        {
            // Has to come before the loop, which moves TOS_Agreed to the computer's place, and
            // before SortPlayers, which deletes the two older keys that are read here.
            if (!Preferences.Has("TOS_Agreed") && (Preferences.GetInt("GDPR_Agreed") == 1 || Preferences.GetInt("Kz_TermsAgree") == 1))
                Preferences.SetInt("TOS_Agreed", 1);
            // Read before the loop, because the loop itself moves this key away. If it's there,
            // the records under the early ".levels." keys have been taken already, and what is
            // left of them is deleted.
            bool areTaken = Preferences.Has("levelmigration");
            foreach (var (key, value) in Preferences.Copy())
                if (keysOfComputer.Contains(key) || Array.Exists(beginnings, key.StartsWith) || key.EndsWith("_new_price"))
                    Move(key, DeviceSettings.Place(key), value);
                else if (areTaken && key.Contains(".levels.")) Preferences.Delete(key);
            Guard.Try(SortPlayers);
            isSorted.Value = true;
        });
    }

    /// <summary>They kept a level's record by its place in the data. What is cleared since then stays.</summary>
    public static void TakeRecords()
    {
        // The mark is set only after both packs. If one of them throws, the next call starts
        // again, and levels that are done are passed over, as their early key is gone.
        if (areRecordsTaken.Value) return;
        Take("pack", Root.Data.pack);
        Take("mothersday", Root.Data.mothersday);
        areRecordsTaken.Value = true;

        static void Take(string place, PackData pack)
        {
            foreach (var level in pack.levelRecords)
            {
                // Both texts are read before the early key is deleted. The early record, for
                // example from pack.levels.7, wins only if the level has no current record or one
                // that isn't cleared. The comparison is on plain text, so it relies on JSON
                // without a space after the colon.
                string key = $"{place}.levels.{level.index}", old = Preferences.GetText(key), current = Preferences.GetText(level.key);
                Preferences.Delete(key);
                if (old != "" && (current == "" || current.Contains("\"isClear\":false"))) Preferences.SetText(level.key, old);
            }
        }
    }

    /// <summary>Of a record from the services: what it says besides the levels.</summary>
    internal static void TakeOver(Record record)
    {
        // With the year 2023, the prize CHRISTMAS_3 is written as 2023_CHRISTMAS_3, which
        // SortPlayers then turns into EVENT_PRIZE_CHRISTMAS_3@2023.
        foreach (string prize in record.eventRewards ?? []) Preferences.SetInt($"{record.lastEventYear}_{prize}", 1);
        if (record.receivedGifts is { } gifts) Preferences.SetText("RECEIVED_GIFTS", Json.Saved.Write(gifts));
        Preferences.SetInt("REARD7_GET_COUNT", record.dailyRewards);
        SetDate("REWARD7_GET_DAY", record.lastDailyReward);
        SetDate("MISSION_START_DAY_KEY", record.lastMission);
        if (record.lastMission != null) Preferences.SetInt("MISSION_COMPLETE_KEY", 1);
        SetDate("WEEKENDEVENT_ENDTIME", record.adventureEnd);
        Preferences.SetInt("ADVENTUREEVENT_STAGEINDEX", record.adventureStage);
        Preferences.SetInt("ADVENTUREEVENT_CLEARCOUNT", record.adventureClears);
        SortPlayers();
    }

    /// <summary>
    /// Writes in the same culture in which Date reads; otherwise day and month could be swapped.
    /// Without a date, the saved text stays as it is.
    /// </summary>
    static void SetDate(string key, DateTime? date)
    {
        if (date is { } known) Preferences.SetText(key, known.ToString(CultureInfo.InvariantCulture));
    }

    // ---- What belongs to a period ----

    /// <summary>Such as 2026_CHRISTMAS_OFFER.</summary>
    [GeneratedRegex("^([0-9]{4})_([A-Z]+)_([A-Z0-9_]+)$")] private static partial Regex OfHoliday { get; }

    /// <summary>
    /// Such as SEASONPASS_CURRENT_COUNT_121 and SEASONPASS_CLAIM_121_4_FREE. The victorious bundle's seasons are those of the star league.
    /// </summary>
    [GeneratedRegex("^(PREMIUM_PURCHASED|SEASONPASS_([A-Z]+)_COUNT|Show_PremiumPass_AlarmPopup|(?:Show|Buy)_Victorious)_([0-9]+)$")]
    private static partial Regex OfSeason { get; }
    [GeneratedRegex("^SEASONPASS_CLAIM_([0-9]+)_([0-9]+)_(FREE|PREMIUM)$")] private static partial Regex Claim { get; }

    /// <summary>
    /// Can run again after Sort, when a record arrives from the services: moved keys contain "@"
    /// and no longer match the patterns, and steps whose early key is gone are skipped.
    /// </summary>
    static void SortPlayers()
    {
        if (Date("REWARD7_GET_DAY") is { } last) Daily7RewardManager.days.Set(Preferences.GetInt("REARD7_GET_COUNT", 1), last);
        // ToLocalTime takes a date that was saved without a time zone as UTC. One with a time zone
        // is local after parsing and isn't shifted again.
        if (Date("custom_last_played") is { } seen) WelcomeBackManager.seen.Set(1, seen.ToLocalTime());
        if (Date("MISSION_START_DAY_KEY") is { } drawn)
            Belong(Period.NumberOf(drawn), "LAST_MISSION_INDEX_KEY", "MISSION_COMPLETE_KEY", "MISSION_COLLECT_COUNT_KEY");
        // These go first, as the next step would otherwise move them into the period together with
        // the other stage keys.
        foreach (string key in Preferences.KeysFrom("WEEKENDEVENT_STAGE_"))
            if (key.EndsWith("_LIST")) Preferences.Delete(key);
        // The period is that of the day before the saved end: an end on 8 June counts for 7 June.
        if (Date("WEEKENDEVENT_ENDTIME") is { } monday)
            Belong(Period.NumberOf(monday.AddDays(-1)),
                ["ADVENTUREEVENT_STAGEINDEX", "ADVENTUREEVENT_CLEARCOUNT", .. Preferences.KeysFrom("WEEKENDEVENT_STAGE_")]);
        if (Date("START_MEDAL_RUSH_DATE_KEY") is { } rush)
            Belong(Period.NumberOf(rush), "START_MEDAL_RUSH_DATE_KEY", "MEDAL_RUSH_COUNT", "CHECK_SHOW_MEDALRUSHPOPUP_KEY");
        if (Preferences.GetInt("NEW_RANKING_INDEX") is > 0 and var ranking)
        {
            StarLeagueManager.stars.In(ranking).Value = Root.Data.gameData.record.getStarCount;
            Belong(ranking, "NEW_RANKING_GROUP", "LAST_NEW_RANKING_RANK", "NEW_STARLEAGUE_START_DATE", "DUMMY_NEW_RANKING_INFOS");
        }
        if (Preferences.GetInt("SEASON_PASS_LAST_PLAYED_SEASON_NUMBER") is > 0 and var played)
            SeasonInfoManager.GetSeasonInfo(played)?.Meet();
        // Each key takes the first pattern that fits. 2026_CHRISTMAS_OFFER becomes
        // EVENT_OFFER_CHRISTMAS@2026, SEASONPASS_CURRENT_COUNT_121 becomes
        // SEASONPASS_COUNT_CURRENT@121, and Buy_Victorious_121 becomes Buy_Victorious@121.
        foreach (var (key, value) in Preferences.Copy())
            if (OfHoliday.Match(key) is { Success: true, Groups: var holiday })
                Move(key, $"EVENT_{KindOf(holiday[3].Value)}{holiday[2]}{PrizeOf(holiday[3].Value)}@{holiday[1]}", value);
            else if (OfSeason.Match(key) is { Success: true, Groups: var season })
                Move(key, $"{(season[2].Success ? $"SEASONPASS_COUNT_{season[2]}" : season[1].Value)}@{season[3]}", value);
            else if (Claim.Match(key) is { Success: true, Groups: var claim })
            {
                // Steps count from 1 in the key and from 0 in the list:
                // SEASONPASS_CLAIM_121_4_FREE means index 3 of season 121. For an unknown season
                // or step the claim is dropped, as its key is deleted in either case.
                var step = SeasonInfoManager.GetSeasonInfo(Number(claim[1]))?.StepInfos.ElementAtOrDefault(Number(claim[2]) - 1);
                if (step != null) step.GetStepRewardInfo(Enum.Parse<RewardType>(claim[3].Value)).IsClaimed = value is 1;
                Preferences.Delete(key);
            }
        // The week is padded to two digits, so that 2026/7 gives 202607 and not 20267.
        if (Preferences.GetText("WEEKENDSALE_BUY_WEEK_KEY").Split('/') is [var year, var week]
            && int.TryParse($"{year}{week.PadLeft(2, '0')}", out int sale)) Belong(sale, "WEEKENDSALE_BUY_WEEK_KEY");
        if (Preferences.Has("STARTERKIT_STATE_1") || Preferences.Has("STARTERKIT_STATE_2")) StarterKitManager.SetBuy();
        if (Preferences.GetInt("SHOW_RATE") == 3) RateManager.SetRateComplete();
        // Has to stay last, since the steps above read many of these keys. Their deletion also
        // keeps a later run from repeating those steps with old values, such as setting an earlier
        // season's stars again.
        foreach (string key in unread) Preferences.Delete(key);
    }

    static string KindOf(string what) => what switch
    {
        "OFFER_POPUP" => "OFFER_SHOWN_",
        "OFFER" or "BUNDLE" or "ALARM" => $"{what}_",
        _ => "PRIZE_",
    };

    static string PrizeOf(string what) => int.TryParse(what, out _) ? $"_{what}" : "";

    static int Number(Group digits) => int.Parse(digits.ValueSpan, CultureInfo.InvariantCulture);

    /// <summary>
    /// Null if the text is missing or unreadable; the step that depends on the date is then left
    /// out.
    /// </summary>
    static DateTime? Date(string key) =>
        DateTime.TryParse(Preferences.GetText(key), CultureInfo.InvariantCulture, out var date) ? date : null;

    /// <summary>
    /// Builds the same key as Kept.CurrentKey does for a value with a period. Keys without a saved
    /// value are passed over.
    /// </summary>
    static void Belong(int period, params IEnumerable<string> keys)
    {
        foreach (string key in keys)
            if (Preferences.Find(key) is { } value) Move(key, $"{key}@{period}", value);
    }

    static void Move(string from, string to, object value)
    {
        // Deleting first keeps the value even if both keys are the same. A value that is already
        // at the new key is replaced.
        Preferences.Delete(from);
        Preferences.Set(to, value);
    }
}
