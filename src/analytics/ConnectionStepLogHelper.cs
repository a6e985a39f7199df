namespace Zephra;

/// How far new players come. Nobody asks yet.
public static class ConnectionStepLogHelper
{
    public static void SendSessionStart() { }
    public static void SendAgree() { }
    public static void SendLoadComplete() { }
    public static void SendEnterMainScene() { }
    public static void SendEnterLevel(int level) { }
    public static void SendClearLevel(int level) { }
    public static void SendTutorial(int level, int step) { }
    public static void SendFirstInterstitial() { }
}
