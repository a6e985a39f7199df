/*
 * Puts a call's own message into a shared envelope and takes the answer out of another. Message
 * wraps what the base class encodes; Read passes on the time and event states, then lets the base
 * class decode the inner data.
 */
namespace QarthModule.TeamRef;

/// <summary>A call to one of the functions that share an entry. Its own message and the answer's travel inside of others.</summary>
public abstract record EntryCall<TAnswer>(string Api) : CloudCall<TAnswer>("/app_v5/entry")
{
    sealed record EntryReq(string? UserId, string TestDBName, string Api, byte[] Data);

    sealed record EntryResp(ErrorCode Error, byte[] Data, byte[] CurrStarRushState, byte[] UserStarRushTable, byte[] TeamChestState,
        byte[] TeamRushState, long TimeDiff);

    private protected override byte[] Message() =>
        FlatMessage.Write(new EntryReq(KaironHelper.UserId, LoadingHandler.TestDBName, Api, base.Message()));

    private protected override Answer<TAnswer> Read(byte[] message)
    {
        var entry = FlatMessage.Read<EntryResp>(message);
        // Posted before the error check, so a refusal also updates the time and events. Read
        // doesn't wait for this, so its answer may come first.
        Loop.Post(() =>
        {
            ServerTime.Instance.JumpSec = entry.TimeDiff / 1000.0;
            CloudFunctions.Tell(entry.CurrStarRushState, entry.UserStarRushTable, entry.TeamChestState, entry.TeamRushState);
        });
        if (entry.Error != ErrorCode.None) return new(default, Trouble.Refused, $"{entry.Error}");
        return entry.Data.Length > 0 ? base.Read(entry.Data) : default;
    }
}
