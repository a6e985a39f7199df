namespace Zephra;

static class MultiPlatformUtility
{
    /// <summary>A build whose configuration has no address for the cloud save keeps the player's progress on this computer only.</summary>
    public static bool IsDataSyncSupported => ConfigManager.Get("mirrane", "url", "") != "";
}
