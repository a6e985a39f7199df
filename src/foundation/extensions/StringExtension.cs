namespace Zephra;

public static class StringExtension
{
    /// <summary>Returns a hash that's the same in every run of the program, unlike that of GetHashCode.</summary>
    public static ulong Hash(this string text) => text.Aggregate(5381ul, (hash, c) => unchecked(hash * 33 + c));

    /// <summary>Returns the text unchanged: the log is plain text without colours.</summary>
    public static string Color(this string text, DebugColor color) => text;

    /// <summary>
    /// Puts the prefix and the postfix of <see cref="GlobalLogWrapper"/> around a log entry. With `clear`, both are emptied afterwards: use
    /// it for the last entry of an operation.
    /// </summary>
    public static string WrapLog(this string text, bool clear = false)
    {
        string wrapped = $"{GlobalLogWrapper.Prefix}{text}{GlobalLogWrapper.Postfix}";
        if (clear) GlobalLogWrapper.Reset();
        return wrapped;
    }

    /// <summary>
    /// Parses a query such as "1,3,5-7,8-" into numbers, in the order of the query. Min and max fill open ends. Parts that can't be parsed
    /// are logged and left out.
    /// </summary>
    public static IEnumerable<int> QueryToIndices(this string query, int min, int max) =>
        query.Split(',', StringSplitOptions.RemoveEmptyEntries).SelectMany(piece => PieceToIndices(piece, min, max));

    static IEnumerable<int> PieceToIndices(string piece, int min, int max)
    {
        if (int.TryParse(piece, out int single)) return [single];
        int first = min, last = max;
        string trouble =
            piece.Split('-') is not [var from, var to] ? $"나눠진 부분이 하이픈으로 연결되어 있지 않습니다: {piece}"
            : from != "" && !int.TryParse(from, out first) ? $"하이픈 앞을 숫자로 변환할 수 없습니다: {piece} -> {from}"
            : to != "" && !int.TryParse(to, out last) ? $"하이픈 뒤를 숫자로 변환할 수 없습니다: {piece} -> {to}"
            : last < first ? $"시작 숫자가 뒤 숫자보다 큽니다. {piece}"
            : "";
        if (trouble == "") return Enumerable.Sequence(first, last, 1);
        Debugger.Info(trouble);
        Debugger.Info($"{piece}은 변환할 수 없습니다.");
        return [];
    }
}
