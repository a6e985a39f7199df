using System.Runtime.InteropServices;
using System.Text;

namespace Zephra;

/// <summary>
/// Sends events to the studio's own log service. Each event also contains facts about the installation, its player and the computer.
/// </summary>
public sealed class AnalyticsSkeldSender() : QueueSender("analyticsskeldsender", "log", async (address, row, cancel) =>
{
    string date = Escape($"{TellicDispatcher.ServicesTime(row).ToExactString()} GMT");
    return (await WebRequestHelper.Get($"{address}/?event={row.EventName}&logdate={date}{row.Log}", TimeoutSeconds, cancel)).Error;
})
{
    const float TimeoutSeconds = 3;

    public override ANALYTICS_TYPE AnalyticsType => ANALYTICS_TYPE.SKELD;

    public override void SendLog(string eventName, EventParameters parameters)
    {
        var id = Guid.NewGuid();
        var fields = new StringBuilder();
        foreach (var (key, value) in Fields(id)) fields.Append('&').Append(key).Append('=').Append(value);
        foreach (var (key, value) in parameters.ToStringDictionary())
            fields.Append('&').Append(Escape(key)).Append('=').Append(Escape(value));
        // A session event comes when the player leaves, so it can't wait for the next batch.
        Send(new(id, Clock.UtcNow, eventName, fields.ToString()), isUrgent: eventName == "session");
    }

    /// <summary>Returns the fields that all events have, escaped for the query.</summary>
    (string, string)[] Fields(Guid id) =>
    [
        ("a", PlatformContext.AppID),
        ("b", Escape(PlatformContext.ConfigurationTable.bundle)),
        ("vid", Profile.VID),
        ("v", Escape(App.Version)),
        ("dv", Escape(App.Version + Profile.Prefix)),
        ("o", Escape(RuntimeInformation.OSDescription)),
        ("d", $"{RuntimeInformation.OSArchitecture}"),
        ("it", Profile.InstallTimeStr),
        ("iv", Escape(Profile.InstallVersion + Profile.InstallPrefix)),
        ("kairon_id", GetUserProperty("KaironId")),
        ("tpc", $"{Platform.TotalPurchaseCount}"),
        ("tpa", $"{Platform.TotalPurchaseAmount}"),
        ("ltv", $"{Platform.LTV}"),
        ("iaa_revenue", $"{Platform.IAARevenue}"),
        ("iaa_reward_revenue", $"{Platform.IAARewardRevenue}"),
        ("iaa_reward_imp", $"{Platform.IAARewardImp}"),
        ("af_id", GetUserProperty("af_id")),
        ("c", Escape(Profile.Campaign)),
        ("af_siteid", Escape(Profile.AFSiteID)),
        ("media_source", Escape(Profile.MediaSource)),
        ("af_keywords", Escape(Profile.AFKeywords)),
        ("agreed_ad_targeting", $"{Platform.IsTargetingAdsAgreed}"),
        ("agreed_tos", $"{Platform.IsTOSAgreed}"),
        ("log_guid", $"{id}"),
        ("platform", OperatingSystem.IsMacOS() ? "IOS" : OperatingSystem.IsWindows() ? "WINDOWS" : "LINUX"),
    ];

    /// <summary>Escapes a text for a form: a space becomes a plus, and special characters become %xx.</summary>
    internal static string Escape(string text)
    {
        const string reserved = "@&;:<>=?\"'/\\!#%+$,{}|^[]`";
        var escaped = new StringBuilder(text.Length);
        foreach (byte letter in Encoding.UTF8.GetBytes(text))
            if (letter == ' ') escaped.Append('+');
            else if (letter is < 32 or > 126 || reserved.Contains((char)letter)) escaped.Append('%').Append(letter.ToString("x2"));
            else escaped.Append((char)letter);
        return escaped.ToString();
    }
}
