namespace Zephra;

/// <summary>
/// A request to the spreadsheet service, which is sent as a form. Rows and columns count from 1. The value is a row of cells, or several
/// rows.
/// </summary>
sealed record SheetOrder(string Order, string SheetId, string SheetName, int Row = 0, int Column = 0, object? Value = null)
    : Call<GoogleData>
{
    static readonly Dictionary<string, string> headers = new() { ["Content-Type"] = "application/x-www-form-urlencoded" };

    internal override async Task<Answer<GoogleData>> Send()
    {
        if (await Server.Address(ConfigManager.Get("sheets", "url", "")) is not { } address) return new(default, Trouble.Unreachable);
        List<(string Name, string Value)> form = [("order", Order), ("sheetId", SheetId), ("sheetName", SheetName)];
        if (Value != null) form.AddRange([("row", $"{Row}"), ("col", $"{Column}"), ("value", Json.Compact.Write(Value))]);
        string body = string.Join('&', form.Select(field => $"{field.Name}={Uri.EscapeDataString(field.Value)}"));
        float timeout = ConfigManager.Get("sheets", "timeOutSec", WebRequestHelper.DefaultTimeoutSeconds);
        var (error, text) = await WebRequestHelper.Post(address, body, timeout, headers);
        if (error.IsError) return new(default, error.isNetworkError ? Trouble.Unreachable : Trouble.Damaged, error.text!);
        if (GoogleSheetManager.logResponse) Debugger.Info($"respond: {text}");
        return Json.Compact.TryRead(text, out GoogleData? data, out string fault) ? new(data) : new(default, Trouble.Damaged, fault);
    }
}
