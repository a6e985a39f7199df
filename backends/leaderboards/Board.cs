using System.Text;

namespace Zephra.Backends;

/// <summary>A list of rows as it's sent. It's made once for many who ask: only his own row is made for each of them.</summary>
sealed class Board
{
    readonly byte[] text;
    readonly Dictionary<string, Range> places = [];

    /// <summary>The best first: by user, each row's JSON.</summary>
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

    /// <summary>The player's row as it is now, in its place or behind all others; null where he has none here.</summary>
    public IEnumerable<ReadOnlyMemory<byte>> For(string user, string? own)
    {
        var row = Encoding.UTF8.GetBytes(own ?? "").AsMemory();
        if (own == null) return [text];
        if (places.TryGetValue(user, out var place)) return [text.AsMemory(..place.Start), row, text.AsMemory(place.End..)];
        return text.Length > 0 ? [text, ","u8.ToArray(), row] : [row];
    }
}
