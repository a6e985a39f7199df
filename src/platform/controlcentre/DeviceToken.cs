namespace Zephra;

/// <summary>Where the makers' messages reach this player. The analysts hear it once a day.</summary>
static class DeviceToken
{
    const int PartLength = 64;

    static readonly Kept<bool> isSent = new("firebase_devicetoken_senddate") { StaysHere = true, Of = Period.Day };

    public static void SendDaily()
    {
        if (isSent.Value) return;
        string[] parts = [.. AnalyticsHelper.SplitStrByPartLen(Profile.VID, PartLength)];
        isSent.Value = AnalyticsHelper.LogEvent("devicetoken", ANALYTICS_TYPE.SKELD | ANALYTICS_TYPE.FIREBASE, parts);
    }
}
