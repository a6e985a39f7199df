namespace QarthModule.TeamRef;

/// <summary>
/// What an answer of the entry brings along besides what was asked for: how events stand that other games have, each as its own message.
/// </summary>
public static class CloudFunctions
{
    public static event Action<byte[]>? OnStarRushStateChanged, OnStarRushTableChanged, OnTeamChestStateChanged, OnTeamRushStateChanged;

    internal static void Tell(byte[] starRush, byte[] starRushTable, byte[] teamChest, byte[] teamRush)
    {
        if (starRush.Length > 0) OnStarRushStateChanged.Call(starRush);
        if (starRushTable.Length > 0) OnStarRushTableChanged.Call(starRushTable);
        if (teamChest.Length > 0) OnTeamChestStateChanged.Call(teamChest);
        if (teamRush.Length > 0) OnTeamRushStateChanged.Call(teamRush);
    }
}
