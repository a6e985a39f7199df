using System.Text.RegularExpressions;

namespace Zephra;

/// <summary>Converts names, texts and queries to the forms that analytics services accept.</summary>
public static partial class AnalyticsUtils
{
    [GeneratedRegex("[^A-Za-z0-9_]")] private static partial Regex Forbidden { get; }

    public static bool IsAlphanumericOrUnderscore(string text) => !Forbidden.IsMatch(text);
    public static string Convert2AlphanumericOrUnderscore(string text) => Forbidden.Replace(text, "_");

    /// <summary>Cuts a text that is too long and appends the suffix. The result has at most `maxLen` characters.</summary>
    public static string TruncateText(string? text, int maxLen, string suffix) =>
        text == null ? "" : text.Length > maxLen ? text[..(maxLen - suffix.Length)] + suffix : text;

    /// <summary>Returns the parameters of a query, which begins with a question mark. Empty if the query is damaged.</summary>
    public static Dictionary<string, string> ConvertUriQuery2Dict(string query)
    {
        Dictionary<string, string> map = [];
        if (query == "") return map;
        foreach (string piece in query[1..].Split('&'))
            if (piece.Split('=') is not [var key, var value, ..]
                || !map.TryAdd(Uri.UnescapeDataString(key), Uri.UnescapeDataString(value))) return [];
        return map;
    }

    public static string ConvertDict2UriQuery(IReadOnlyDictionary<string, string> map) => map.Count == 0 ? ""
        : $"?{string.Join('&', map.Select(pair => $"{Uri.EscapeDataString(pair.Key)}={Uri.EscapeDataString(pair.Value)}"))}";

    /// <summary>Adds parameters to the query of an address. They replace parameters with the same names.</summary>
    public static string AddDict2Uri(string uri, IReadOnlyDictionary<string, string> map)
    {
        var address = new UriBuilder(uri);
        var query = ConvertUriQuery2Dict(address.Query);
        foreach (var (key, value) in map) query[key] = value;
        address.Query = ConvertDict2UriQuery(query);
        return address.Uri.AbsoluteUri;
    }
}
