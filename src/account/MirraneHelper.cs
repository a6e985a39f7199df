namespace Zephra;

/// Keeps the player's records safe on a server. There's none yet.
public static class MirraneHelper
{
    public static void UploadClientData(string key, int index) { }
}
