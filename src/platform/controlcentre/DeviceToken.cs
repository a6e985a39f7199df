namespace Zephra;

/// <summary>Where the makers' messages reach this player. The analysts hear it once a day.</summary>
static class DeviceToken
{
    const string SentKey = "firebase_devicetoken_senddate";
    const int PartLength = 64;

    public static void SendDaily()
    {
        if (Preferences.GetText(SentKey).ToExactDateTimeOrDefault() == Clock.Now.Date) return;
        string[] parts = [.. AnalyticsHelper.SplitStrByPartLen(Profile.VID, PartLength)];
        if (AnalyticsHelper.LogEvent("devicetoken", ANALYTICS_TYPE.SKELD | ANALYTICS_TYPE.FIREBASE, parts))
            PrefsHelper.SetText(SentKey, Clock.Now.Date.ToExactString());
    }
}
