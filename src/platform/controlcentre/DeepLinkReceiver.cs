using System.Web;

namespace Zephra;

/// <summary>The link that has started the program, such as "zephra-wexa://open?UserLv=3".</summary>
public static class DeepLinkReceiver
{
    /// <summary>Of the game's own links.</summary>
    public static string CurrentAppUrl => $"{PlatformContext.AppID}-wexa://";

    /// <summary>
    /// Tells the host and what it's given; a name given several times has all its values. False where another link or none was followed.
    /// </summary>
    public static bool CallIfActivated(Action<string, IReadOnlyDictionary<string, string>> onDeepLink)
    {
        bool isOwn = App.Link.StartsWith(CurrentAppUrl, StringComparison.OrdinalIgnoreCase);
        if (!isOwn || !Uri.TryCreate(App.Link, UriKind.Absolute, out var link)) return false;
        Debugger.Verbose($"DeepLinkReceiver.OnDeepLinkActivated passed {link}");
        var query = HttpUtility.ParseQueryString(link.Query);
        onDeepLink(link.Host, query.AllKeys.OfType<string>().ToDictionary(static key => key, key => query[key] ?? ""));
        return true;
    }
}
