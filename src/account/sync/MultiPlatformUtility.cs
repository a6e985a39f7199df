namespace Zephra;

static class MultiPlatformUtility
{
    /// <summary>Whether this build has a cloud save. Without one, the player's progress is only on this computer.</summary>
    public static bool IsDataSyncSupported => ConfigManager.Get("mirrane", "url", "") != "";
}
