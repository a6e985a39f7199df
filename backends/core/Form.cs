using System.Net;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Zephra.Backends;

/// <summary>Turns URL-encoded forms, such as deviceId=a&amp;maps[gamedata]=b, into JSON.</summary>
static class Form
{
    /// <summary>The field maps[gamedata] becomes the member gamedata of the object maps.</summary>
    public static string ToJson(string form)
    {
        var all = new JObject();
        foreach (string pair in form.Split('&', StringSplitOptions.RemoveEmptyEntries))
        {
            var (name, value) = pair.Split('=', 2) is [var left, var right]
                ? (WebUtility.UrlDecode(left), WebUtility.UrlDecode(right)) : (pair, "");
            if (name.IndexOf('[') is > 0 and var end && name.EndsWith(']'))
            {
                if (all[name[..end]] is not JObject members) all[name[..end]] = members = [];
                members[name[(end + 1)..^1]] = value;
            }
            else all[name] = value;
        }
        return all.ToString(Formatting.None);
    }
}
