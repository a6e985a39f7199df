using System.Text.RegularExpressions;

namespace Zephra;

/// <summary>The forms in which names, texts and queries travel to the services that hear of events.</summary>
public static partial class AnalyticsUtils
{
    [GeneratedRegex("[^A-Za-z0-9_]")] private static partial Regex Forbidden { get; }

    public static bool IsAlphanumericOrUnderscore(string text) => !Forbidden.IsMatch(text);
    public static string Convert2AlphanumericOrUnderscore(string text) => Forbidden.Replace(text, "_");

    /// <summary>A text that is too long ends in the suffix, and is just as long as it may be then.</summary>
    public static string TruncateText(string? text, int maxLen, string suffix) =>
        text == null ? "" : text.Length > maxLen ? text[..(maxLen - suffix.Length)] + suffix : text;

    /// <summary>Of a query with its question mark. One that is damaged has nothing to say.</summary>
    public static Dictionary<string, string> ConvertUriQuery2Dict(string query)
    {
        var map = new Dictionary<string, string>();
        if (query == "") return map;
        foreach (string piece in query[1..].Split('&'))
            if (piece.Split('=') is not [var key, var value, ..]
                || !map.TryAdd(Uri.UnescapeDataString(key), Uri.UnescapeDataString(value))) return [];
        return map;
    }

    public static string ConvertDict2UriQuery(IReadOnlyDictionary<string, string> map) => map.Count == 0 ? ""
        : $"?{string.Join('&', map.Select(static pair => $"{Uri.EscapeDataString(pair.Key)}={Uri.EscapeDataString(pair.Value)}"))}";

    /// <summary>The address with these in its query, in the place of what has the same keys there.</summary>
    public static string AddDict2Uri(string uri, IReadOnlyDictionary<string, string> map)
    {
        var address = new UriBuilder(uri);
        var query = ConvertUriQuery2Dict(address.Query);
        foreach (var (key, value) in map) query[key] = value;
        address.Query = ConvertDict2UriQuery(query);
        return address.Uri.AbsoluteUri;
    }
}
