namespace Zephra;

/// Who plays, and how long.
public static partial class AnalyticsHelper
{
    const int MostReasonParts = 3, ReasonPartLength = 64;

    const int TargetFrameRate = 60;

    static bool isPaused;

    /// With every start, before the player is asked anything.
    public static void BindEvents()
    {
        Platform.InitBAAS -= InitUserProperty;
        Platform.InitBAAS += InitUserProperty;
        Platform.OnChangeConsentAgree -= OnChangeConsentAgree;
        Platform.OnChangeConsentAgree += OnChangeConsentAgree;
        Profile.OnSetPrefix -= SetVersions;
        Profile.OnSetPrefix += SetVersions;
        App.Paused -= OnApplicationPause;
        App.Paused += OnApplicationPause;
        App.Quitting -= OnApplicationQuit;
        App.Quitting += OnApplicationQuit;
        isPaused = false;
    }

    static void InitUserProperty()
    {
        SetUserProperty("vid", Profile.VID);
        KaironHelper.TellAnalysts();
        SetVersions();
    }

    static void SetVersions()
    {
        SetUserProperty("iv", Profile.InstallVersion + Profile.InstallPrefix);
        SetUserProperty("v", App.Version + Profile.Prefix);
    }

    static void OnChangeConsentAgree(Platform.CONSENT type, bool isAgreed)
    {
        SetUserProperty(type == Platform.CONSENT.TOS_Agreed ? "agreed_tos" : "agreed_ad_targeting", $"{isAgreed}");
        LogEvent($"{type}", isAgreed ? 1 : 0);
    }

    static void OnApplicationPause(bool pause)
    {
        isPaused = pause;
        if (!pause) return;
        KeepStageTime();
        EndSession();
    }

    /// Closing the window pauses first.
    static void OnApplicationQuit()
    {
        if (!isPaused) EndSession();
    }

    static void EndSession()
    {
        Profile.AccumSessionTime = Profile.AccumSessionTime;
        Profile.AccumSessionCount++;
        Profile.DailySessionCount++;
        LogEvent("session", Profile.ElapseTime, Profile.DailySessionTime, Profile.UsedMemory, Profile.FPS, TargetFrameRate);
        ActionEventManager.SetValue("AEO_SESS", Profile.DailySessionCount);
    }

    // ---- The end of an account ----

    public static bool LogAccountDeleteSucceed() => LogEvent("account_deletion", ANALYTICS_TYPE.FIREBASE, "success", "", "", "");

    /// Long reasons go in parts.
    public static bool LogAccountDeleteFailed(string reason)
    {
        var parts = Enumerable.Range(0, MostReasonParts).Select(i => string.Concat(reason.Skip(i * ReasonPartLength).Take(ReasonPartLength)));
        return LogEvent("account_deletion", ANALYTICS_TYPE.FIREBASE, ["fail", .. parts]);
    }
}
