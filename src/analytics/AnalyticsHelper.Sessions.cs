namespace Zephra;

/// <summary>Logs sessions: who plays, and for how long.</summary>
public static partial class AnalyticsHelper
{
    const int ReasonPartLength = 64;

    const int TargetFrameRate = 60;

    static bool isPaused;

    /// <summary>Called at every start, before the consent questions.</summary>
    public static void BindEvents()
    {
        Platform.InitBAAS += InitUserProperty;
        Platform.OnChangeConsentAgree += OnChangeConsentAgree;
        Profile.OnSetPrefix += SetVersions;
        App.Paused += OnApplicationPause;
        App.Quitting += OnApplicationQuit;
        isPaused = false;
    }

    static void InitUserProperty()
    {
        SetUserProperty("vid", Profile.VID);
        KaironHelper.SetAnalyticsUser();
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

    /// <summary>Ends the session, unless it already ended when the game was paused. Closing the window pauses the game first.</summary>
    static void OnApplicationQuit()
    {
        if (!isPaused) EndSession();
    }

    static void EndSession()
    {
        Profile.EndSession();
        LogEvent("session", Profile.ElapseTime, Profile.DailySessionTime, Profile.UsedMemory, Profile.FPS, TargetFrameRate);
        ActionEventManager.SetValue("AEO_SESS", Profile.DailySessionCount);
    }

    // ---- The end of an account ----

    public static bool LogAccountDeleteSucceed() => LogEvent("account_deletion", ANALYTICS_TYPE.FIREBASE, "success", "", "", "");

    /// <summary>Logs why an account couldn't be deleted. The reason is split into three values, as services cut long texts.</summary>
    public static bool LogAccountDeleteFailed(string reason)
    {
        string[] parts = [.. SplitStrByPartLen(reason, ReasonPartLength), "", ""];
        return LogEvent("account_deletion", ANALYTICS_TYPE.FIREBASE, "fail", parts[0], parts[1], parts[2]);
    }

    /// <summary>Splits a text for services that cut long texts. The last part may be shorter than the others, or empty.</summary>
    public static IEnumerable<string> SplitStrByPartLen(string text, int length) =>
        Enumerable.Range(0, text.Length / length + 1).Select(i => text.Substring(i * length, Math.Min(length, text.Length - i * length)));
}
