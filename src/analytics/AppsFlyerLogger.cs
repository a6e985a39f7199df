namespace Zephra;

/// Tells the advertisers whose players stay. None is told yet.
public static class AppsFlyerLogger
{
    public static void SendEvent(string eventName) { }
}
