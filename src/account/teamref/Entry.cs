/*
 * Wraps a question in an EntryReq, sends it through Server.Ask and decodes the inner answer.
 */
using static QarthModule.TeamRef.TeamProtocol;

namespace QarthModule.TeamRef;

/// <summary>Asks the functions that share an entry.</summary>
static class Entry
{
    public static async Task<Answer<T>> Ask<T>(EntryQuestion<T> question)
    {
        var (entry, trouble, reason) = await Server.Ask(
            new EntryReq(KaironHelper.UserId, LoadingHandler.TestDBName, question.Api, FlatMessage.Write(question)));
        if (entry == null) return new(default, trouble, reason);
        // TimeDiff is in milliseconds: 90000 gives 90 seconds. It's applied before the error
        // check, so a refused question updates the clock too.
        ServerTime.Instance.JumpSec = entry.TimeDiff / 1000.0;
        CloudFunctions.Tell(entry);
        if (entry.Error != ErrorCode.None) return new(default, Trouble.Refused, $"{entry.Error}");
        try
        {
            // Empty data skips decoding, so it isn't reported as damaged.
            return entry.Data is { Length: > 0 } answer ? new(FlatMessage.Read<T>(answer)) : default;
        }
        catch (InvalidDataException e)
        {
            return new(default, Trouble.Damaged, e.Message);
        }
    }
}
