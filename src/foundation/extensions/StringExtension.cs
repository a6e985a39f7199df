namespace Zephra;

public static class StringExtension
{
    /// The same in every run, unlike GetHashCode.
    public static ulong Hash(this string text) => text.Aggregate(5381ul, (hash, c) => unchecked(hash * 33 + c));

    /// The numbers that a query such as "1,3,5-7,8-" names, in its order; min and max fill open ends.
    /// What can't be read is logged and left out.
    public static IEnumerable<int> QueryToIndices(this string query, int min, int max)
    {
        foreach (string piece in query.Split(',', StringSplitOptions.RemoveEmptyEntries))
        {
            if (int.TryParse(piece, out int single))
            {
                yield return single;
                continue;
            }
            int first = min, last = max;
            if (piece.Split('-') is not [var from, var to]
                || from != "" && !int.TryParse(from, out first) || to != "" && !int.TryParse(to, out last) || last < first)
            {
                Debugger.Info($"{piece}은 변환할 수 없습니다.");
                continue;
            }
            for (int i = first; i <= last; i++) yield return i;
        }
    }
}
