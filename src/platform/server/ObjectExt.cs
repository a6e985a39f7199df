using System.Net;
using Newtonsoft.Json.Linq;

namespace Zephra;

/// <summary>Writes an object as form fields. Nested members are named as in a[0][b]. Null values and empty lists have no field.</summary>
public static class ObjectExt
{
    public static string[] ToUriStrings(this object value) => [.. Fields("", value as JToken ?? JToken.FromObject(value))];
    public static string ToUriString(this object value) => string.Join('&', value.ToUriStrings());

    static IEnumerable<string> Fields(string name, JToken node) => node switch
    {
        JObject parts => parts.Properties().SelectMany(part => Fields(name == "" ? part.Name : $"{name}[{part.Name}]", part.Value)),
        JArray items => items.SelectMany((item, i) => Fields($"{name}[{i}]", item)),
        JValue { Value: { } leaf } => [$"{WebUtility.UrlEncode(name)}={WebUtility.UrlEncode(Text(leaf))}"],
        _ => [],
    };

    static string Text(object leaf) => leaf is DateTime date ? $"{date:o}" : $"{leaf}";
}
