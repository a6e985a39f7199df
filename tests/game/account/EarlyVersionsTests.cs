/*
 * Fills the preferences with entries as earlier versions wrote them, has EarlyVersions.Sort put
 * them in order, and then reads them through the classes that the game uses now. The entries go in
 * raw, past these classes, so Sort has to run before anything is read. xUnit makes a new instance
 * for each case, so the constructor gives each one empty preferences and the same evening of 23
 * December 2026.
 */
namespace Zephra.Game.Tests;

public class EarlyVersionsTests
{
    public EarlyVersionsTests()
    {
        _ = new Stage();
        Preferences.DeleteAll();
        _ = LocalizationHelper.Manager; // whatever is used first looks for the player's language, once for all tests
        // The saved mission and the last daily reward carry this date, so they must count as
        // today's.
        ServerTime.Instance.Set(new(2026, 12, 23, 20, 0, 0, DateTimeKind.Utc));
    }

    /// <summary>As version 1.0.0 left it, who is signed in and in the middle of a mission.</summary>
    static readonly Dictionary<string, object> left = new()
    {
        ["AEO_PURCHASE_SentIndex"] = 0,
        ["AEO_PURCHASE_TotalPrice"] = 4.99f,
        ["AEO_PURCHASE_Value"] = 499,
        ["AccumSessionCount"] = 3,
        ["AccumSessionTime"] = 10.8f,
        ["Alarm"] = """[{"key":"GoldenCupEnd","title":"Zephra","msg":"!","time":"2100-01-01T00:00:00"}]""",
        ["ControlCenter_17"] = 1,
        ["CurrentVersion"] = "1.0.0",
        ["DailySessionCount"] = 1,
        ["DailySessionCountDate"] = "2026-12-23",
        ["DeviceUniqueId"] = "c4a1dddc-b2af-4b5c-a83b-a082dc85ce38_GUID",
        ["InstallPrefix"] = ".MASTER",
        ["InstallVersion"] = "0.9.0",
        ["LAST_MISSION_INDEX_KEY"] = "0/0",
        ["LH_LOGGEDIN_TYPE"] = 3,
        ["LOBBY_MET"] = """["the race's start","PiggyBankPopup"]""",
        ["LH_LOGGEDIN_TYPE@elsewhere"] = 1,
        ["LOCAL_PUSH_STATE"] = 0,
        ["MISSION_COLLECT_COUNT_KEY"] = 12,
        ["MISSION_COMPLETE_KEY"] = 0,
        ["MISSION_START_DAY_KEY"] = "2026-12-23 00:00:00",
        ["PELLOR_TEMPLATE_TEMP_NAME"] = "Mika",
        ["Profile.userLv"] = 1024,
        ["QARTHMODULE_LOCALIZATION_LANGUAGE"] = 15,
        ["REARD7_GET_COUNT"] = 3,
        ["REWARD7_GET_DAY"] = "12/23/2026 00:00:00",
        ["Buy_Victorious_2592"] = 1,
        ["Qarth_SISP_gems50"] = "0,99 €",
        ["SHOW_DAILY_MISSION_KEY"] = 1,
        ["SHOW_RATE"] = 3,
        ["STARTERKIT_STATE_1"] = 0,
        ["Sound.enableHaptic"] = 0,
        ["Sound.volumeBGM"] = 0.25f,
        ["TOS_Agreed"] = "yes",
        ["Targeting_Ads_Agreed"] = "no",
        ["UPDATE_NUMBER"] = 99,
        ["WEEKENDSALE_BUY_WEEK_KEY"] = "2026/9",
        ["UUID"] = "c4a1dddc-b2af-4b5c-a83b-a082dc85ce38_GUID",
        ["gems50_new_price"] = "0,89 €",
        ["custom_last_played"] = "12/23/2026 20:00:12",
        ["installed"] = "2026-05-04 12:00:00",
        ["lastPlayed"] = "2026-12-22 12:00:12",
        ["levelmigration"] = 1,
        ["ltv"] = 4.99f,
        ["pack.levels.7"] = """{"isClear":true,"starCount":3}""",
        ["total_purchase_count"] = 1,
    };

    /// <summary>
    /// Evaluated anew at each use, so that two uses can compare the state before and after a
    /// change. The language comes from a new manager, since the shared one has looked for it
    /// already.
    /// </summary>
    static object Computer => (
        (KzSoundHelper.VolumeBGM, KzSoundHelper.EnableHaptic, LocalPush.IsEnabled, new BaseLocalizationManager().GetLanguage()),
        (Platform.IsTOSAgreed, Platform.IsTargetingAdsAgreed, KaironHelper.LoggedInType, Alarm.Entrys.Count),
        (Profile.UUID, Profile.InstallVersion, Profile.InstallPrefix, PlatformContext.installed.ToExactString()),
        (Profile.AccumSessionCount, Platform.TotalPurchaseCount, Platform.LTV, ActionEventManager.GetActionEvent("AEO_PURCHASE")!.Value));

    [Fact]
    public void What_they_have_left_is_found_where_it_is_looked_for_now()
    {
        foreach (var (key, value) in left) Preferences.Set(key, value);
        // Forget and then Sort stand for a start of the program.
        PlayerState.Forget();
        EarlyVersions.Sort();

        object before = Computer;
        Assert.Equal((
            (0.25f, false, false, DeviceLanguage.German), (true, false, LoginBridge.TYPE.GOOGLE, 1),
            ("c4a1dddc-b2af-4b5c-a83b-a082dc85ce38_GUID", "0.9.0", ".MASTER", "2026-05-04 12:00:00"), (3, 1, 4.99f, 499)), before);
        // The 12 and the 3 are the saved counts of the mission and of the daily rewards. There's
        // no reward to get, since the last one was taken on the clock's date.
        Assert.Equal(("Mika", 12, 3, false),
            (UserNickNameManager.GetExistingName(), MissionPopup.Count, Daily7RewardManager.Day, Daily7RewardManager.CanGetDailyReward()));
        Assert.Equal(
        [
            "Buy_Victorious@2592", "DAILY_REWARD_DAYS", "DAYS_SEEN", "LAST_MISSION_INDEX_KEY@20261223",
            "MISSION_COLLECT_COUNT_KEY@20261223", "MISSION_COMPLETE_KEY@20261223", "PELLOR_TEMPLATE_TEMP_NAME", "RATE_COMPLETE",
            "SHOW_DAILY_MISSION_KEY", "STARTERKIT_BUY_KEY", "WEEKENDSALE_BUY_WEEK_KEY@202609",
        ], DeviceSettings.PlayersValues.Keys.Order(StringComparer.Ordinal));

        // Somebody else signs in, and the program starts again.
        DeviceSettings.KeepOnly();
        PlayerState.Forget();
        EarlyVersions.Sort();
        // Sort has now run twice. The computer's values must survive this and the change of
        // player, while the nickname goes.
        Assert.Equal(before, Computer);
        Assert.NotEqual("Mika", UserNickNameManager.GetExistingName());
    }

    [Fact]
    public void What_makes_no_sense_costs_only_itself()
    {
        // The number in this key is above int.MaxValue, 2147483647. Sort has to get past it, and
        // the volume must still be found.
        Preferences.SetInt("SEASONPASS_CLAIM_99999999999_1_FREE", 1);
        Preferences.SetFloat("Sound.volumeBGM", 0.25f);
        EarlyVersions.Sort();
        Assert.Equal(0.25f, KzSoundHelper.VolumeBGM);
    }

    [Theory]
    [InlineData("GDPR_Agreed", null, true)]
    [InlineData("Kz_TermsAgree", null, true)]
    [InlineData("GDPR_Agreed", "no", false)]
    public void Who_has_agreed_to_the_terms_is_not_asked_again_unless_he_took_it_back(string key, string? since, bool isAgreed)
    {
        Preferences.SetInt(key, 1);
        if (since != null) Preferences.SetText("TOS_Agreed", since);
        EarlyVersions.Sort();
        Assert.Equal(isAgreed, Platform.IsTOSAgreed);
        // The early key was set to 1 above; another Sort mustn't let it outweigh the later
        // refusal.
        Platform.IsTOSAgreed = false;
        EarlyVersions.Sort();
        Assert.False(Platform.IsTOSAgreed);
    }
}
