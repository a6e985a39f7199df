using static QarthModule.TeamRef.TeamProtocol;

namespace QarthModule.TeamRef;

/// <summary>
/// Asks the functions that share an entry. Each answer also brings the time there, and how events stand that other games have.
/// </summary>
public static class CloudFunctions
{
    public interface IEntryRespStateHandler
    {
        void HandleState(EntryResp answer);
    }

    public interface ITimeDiffHandler
    {
        /// <summary>In milliseconds.</summary>
        void DealWithTimeDiff(long timeDiff);
    }

    static IEntryRespStateHandler stateHandler = new EntryRespStateHandler();
    static ITimeDiffHandler timeDiffHandler = new TimeDiffHandler();

    public static event Action<byte[]>? OnStarRushStateChanged, OnStarRushTableChanged, OnTeamChestStateChanged, OnTeamRushStateChanged;

    public static void SetStateHandler(IEntryRespStateHandler handler) => stateHandler = handler;
    public static void SetTimeDiffHandler(ITimeDiffHandler handler) => timeDiffHandler = handler;

    /// <summary>The function's own message goes there and comes back as it is.</summary>
    public static async Task<(Trouble Trouble, ErrorCode Error, byte[]? Data)> Send(string api, byte[] data)
    {
        var (entry, trouble, _) = await Server.Ask(new EntryReq(KaironHelper.UserId, LoadingHandler.TestDBName, api, data));
        if (entry == null) return (trouble, ErrorCode.NetworkError, null);
        timeDiffHandler.DealWithTimeDiff(entry.TimeDiff);
        if (entry.CurrStarRushState is { Length: > 0 } starRush) OnStarRushStateChanged.Call(starRush);
        if (entry.UserStarRushTable is { Length: > 0 } starRushTable) OnStarRushTableChanged.Call(starRushTable);
        if (entry.TeamChestState is { Length: > 0 } teamChest) OnTeamChestStateChanged.Call(teamChest);
        if (entry.TeamRushState is { Length: > 0 } teamRush) OnTeamRushStateChanged.Call(teamRush);
        stateHandler.HandleState(entry);
        return (Trouble.None, entry.Error, entry.Data);
    }

    internal static async Task<Answer<T>> Ask<T>(EntryQuestion<T> question)
    {
        var (trouble, error, data) = await Send(question.Api, FlatMessage.Write(question));
        if (trouble != Trouble.None) return new(default, trouble);
        if (error != ErrorCode.None) return new(default, Trouble.Refused, $"{error}");
        try
        {
            return data is { Length: > 0 } ? new(FlatMessage.Read<T>(data)) : default;
        }
        catch (InvalidDataException e)
        {
            return new(default, Trouble.Damaged, e.Message);
        }
    }
}

/// <summary>This game has none of those events.</summary>
sealed class EntryRespStateHandler : CloudFunctions.IEntryRespStateHandler
{
    public void HandleState(EntryResp answer) { }
}

sealed class TimeDiffHandler : CloudFunctions.ITimeDiffHandler
{
    public void DealWithTimeDiff(long timeDiff) => ServerTime.Instance.JumpSec = timeDiff / 1000.0;
}
