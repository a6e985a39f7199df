using System.Web;

namespace Zephra;

/// <summary>The link that the program was given as an argument, such as "zephra-wexa://open?UserLv=3".</summary>
public static class DeepLinkReceiver
{
    /// <summary>The beginning of the game's own links.</summary>
    public static string CurrentAppUrl => $"{PlatformContext.AppID}-wexa://";

    /// <summary>
    /// Calls back with the link's host and parameters. If a parameter occurs several times, its values are joined by commas. Returns false
    /// if the program was started without a link, or with another program's link.
    /// </summary>
    public static bool CallIfActivated(Action<string, IReadOnlyDictionary<string, string>> onDeepLink)
    {
        bool isOwn = App.Link.StartsWith(CurrentAppUrl, StringComparison.OrdinalIgnoreCase);
        if (!isOwn || !Uri.TryCreate(App.Link, UriKind.Absolute, out var link)) return false;
        Debugger.Verbose($"DeepLinkReceiver.OnDeepLinkActivated passed {link}");
        var query = HttpUtility.ParseQueryString(link.Query);
        onDeepLink(link.Host, query.AllKeys.OfType<string>().ToDictionary(key => key, key => query[key] ?? ""));
        return true;
    }
}
