namespace Zephra;

static class MultiPlatformUtility
{
    /// <summary>
    /// Whether the game has a cloud save. If the configuration has no address for it, the player's progress stays on this computer.
    /// </summary>
    public static bool IsDataSyncSupported => ConfigManager.Get("mirrane", "url", "") != "";
}
