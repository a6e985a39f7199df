using static QarthModule.TeamRef.TeamProtocol;

namespace QarthModule.TeamRef;

/// <summary>
/// Calls cloud functions behind one shared address. Each answer also says how far the services' time is moved ahead for developers, and
/// can contain the state of events.
/// </summary>
public static class CloudFunctions
{
    public interface IEntryRespStateHandler
    {
        void HandleState(EntryResp answer);
    }

    public interface ITimeDiffHandler
    {
        /// <summary>Called with the number of milliseconds by which the service's time is moved ahead for developers.</summary>
        void DealWithTimeDiff(long timeDiff);
    }

    static IEntryRespStateHandler stateHandler = new EntryRespStateHandler();
    static ITimeDiffHandler timeDiffHandler = new TimeDiffHandler();

    static readonly PerRun<string?> url = new(), testDBName = new();

    public static event Action<byte[]>? OnStarRushStateChanged, OnStarRushTableChanged, OnTeamChestStateChanged, OnTeamRushStateChanged;

    /// <summary>The name of the database that the functions use.</summary>
    internal static string TestDBName => testDBName.Value ?? LoadingHandler.TestDBName;

    /// <summary>Sets the functions' address, in place of the one in the configuration.</summary>
    public static void SetUrl(string accessUrl) => url.Value = accessUrl;

    /// <summary>Sets the database, in place of the one that a developer has chosen. An empty name means the players' database.</summary>
    public static void SetTestDBName(string name) => testDBName.Value = name;

    public static void SetStateHandler(IEntryRespStateHandler handler) => stateHandler = handler;
    public static void SetTimeDiffHandler(ITimeDiffHandler handler) => timeDiffHandler = handler;

    /// <summary>Sends an encoded message to a function, and returns its encoded answer.</summary>
    public static async Task<(Trouble Trouble, ErrorCode Error, byte[]? Data)> Send(string api, byte[] data)
    {
        var question = new EntryReq(KaironHelper.UserId, TestDBName, api, data);
        var (entry, trouble, _) = await Server.Ask(url.Value is { } other ? question with { Path = other } : question);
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

/// <summary>Does nothing: the game gets the state of its events elsewhere.</summary>
sealed class EntryRespStateHandler : CloudFunctions.IEntryRespStateHandler
{
    public void HandleState(EntryResp answer) { }
}

sealed class TimeDiffHandler : CloudFunctions.ITimeDiffHandler
{
    public void DealWithTimeDiff(long timeDiff) => ServerTime.Instance.JumpSec = timeDiff / 1000.0;
}
