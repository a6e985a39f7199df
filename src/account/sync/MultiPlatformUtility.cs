namespace Zephra;

static class MultiPlatformUtility
{
    /// <summary>A build without services for it saves the game on this computer alone.</summary>
    public static bool IsDataSyncSupported => ConfigManager.Get("mirrane", "url", "") != "";
}
