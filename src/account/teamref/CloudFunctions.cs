using static QarthModule.TeamRef.TeamProtocol;

namespace QarthModule.TeamRef;

/// <summary>
/// What an answer of the entry brings along besides what was asked for: how events stand that other games have, each as its own message.
/// </summary>
public static class CloudFunctions
{
    public static event Action<byte[]>? OnStarRushStateChanged, OnStarRushTableChanged, OnTeamChestStateChanged, OnTeamRushStateChanged;

    internal static void Tell(EntryResp answer)
    {
        if (answer.CurrStarRushState is { Length: > 0 } starRush) OnStarRushStateChanged.Call(starRush);
        if (answer.UserStarRushTable is { Length: > 0 } starRushTable) OnStarRushTableChanged.Call(starRushTable);
        if (answer.TeamChestState is { Length: > 0 } teamChest) OnTeamChestStateChanged.Call(teamChest);
        if (answer.TeamRushState is { Length: > 0 } teamRush) OnTeamRushStateChanged.Call(teamRush);
    }
}
