using System.Text;

namespace Zephra.Backends;

/// <summary>
/// A leaderboard, ready to be sent. Its JSON is written once for many players; only each receiver's own row is written anew.
/// </summary>
sealed class Board
{
    readonly byte[] text;
    readonly Dictionary<string, Range> places = [];

    /// <summary>Makes a board from each row's JSON, the best row first.</summary>
    public Board(IEnumerable<(string User, string Json)> rows)
    {
        using var all = new MemoryStream();
        foreach (var (user, json) in rows)
        {
            if (all.Length > 0) all.WriteByte((byte)',');
            int start = (int)all.Length;
            all.Write(Encoding.UTF8.GetBytes(json));
            places[user] = start..(int)all.Length;
        }
        text = all.ToArray();
    }

    /// <summary>
    /// Returns the parts of the board to send to a player. `own` is the player's current row, which replaces the old one or comes last.
    /// It's null if the player isn't on this board.
    /// </summary>
    public IEnumerable<ReadOnlyMemory<byte>> For(string user, string? own)
    {
        var row = Encoding.UTF8.GetBytes(own ?? "").AsMemory();
        if (own == null) return [text];
        if (places.TryGetValue(user, out var place)) return [text.AsMemory(..place.Start), row, text.AsMemory(place.End..)];
        return text.Length > 0 ? [text, ","u8.ToArray(), row] : [row];
    }
}
