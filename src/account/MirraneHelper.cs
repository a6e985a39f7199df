namespace Zephra;

/// Keeps the player's records safe on a server. There's none yet.
public static class MirraneHelper
{
    /// After the login at the start.
    public static Task SyncWithInitLoginResult() => Task.CompletedTask;

    public static void UploadClientData(string key, int index) { }
}
