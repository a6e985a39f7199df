/*
 * Completes and checks the caller's parameters, then sends them as the query of a single GET
 * request. Views and clicks share this path and differ only in the configured address and in
 * whether the query names the player. Nothing is queued: a failed request only leaves its error
 * text in the log.
 */
namespace Zephra;

/// <summary>Reports that the player has seen, or clicked, an ad for another game of the studio.</summary>
public static class AppsFlyerCustomSender
{
    const float TimeoutSeconds = 10;

    static readonly string[] keys = ["appid", "af_siteid", "af_ad", "pid", "af_cost_model", "af_cost_currency", "af_cost_value", "c"];

    public static Task SendCPImpressionEvent(IReadOnlyDictionary<string, string> parameters) =>
        Send("impressionUrl", parameters, namesPlayer: true);

    public static Task SendCPClickEvent(IReadOnlyDictionary<string, string> parameters) => Send("clickUrl", parameters, namesPlayer: false);

    static async Task Send(string addressKey, IReadOnlyDictionary<string, string> given, bool namesPlayer)
    {
        // Works on a copy, so the caller's map stays as it was. These three values replace any
        // that the caller gave.
        var parameters = new Dictionary<string, string>(given)
        {
            ["pid"] = "kestra", ["af_cost_model"] = "CPI", ["af_cost_currency"] = "USD",
        };
        // Only presence counts: an empty value passes. The first missing key, in the order of the
        // array, is the one logged.
        if (Array.Find(keys, key => !parameters.ContainsKey(key)) is { } missing)
        {
            Debugger.Error($"AppsFlyerCustomSender.ValidateParameters::parameters are invalid!!! ({missing})");
            return;
        }
        // Consent comes first, so without it not even the address is looked up.
        if (!AppsFlyerManager.MayFollow || await Server.Address(ConfigManager.Get("attribution", addressKey, "")) is not { } address)
            return;
        string app = parameters["appid"];
        bool isNumbered = app.Any(char.IsAsciiDigit);
        // The appid is part of the path, so the query leaves it out.
        var query = parameters.Where(pair => pair.Key != "appid").Select(pair => $"{pair.Key}={Uri.EscapeDataString(pair.Value)}");
        if (namesPlayer) query = query.Prepend($"{(isNumbered ? "advertising_id" : "idfa")}={Profile.VID}");
        var (error, _) = await WebRequestHelper.Get(
            $"{address}/{(isNumbered ? "id" : "")}{Uri.EscapeDataString(app)}?{string.Join('&', query)}", TimeoutSeconds);
        Debugger.Verbose($"AppsFlyerCustomSender.SendLog result : {error.text}");
    }
}
