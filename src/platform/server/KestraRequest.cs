using System.Net;

namespace Zephra;

/// <summary>Sends requests whose parameters are encrypted in the address. The answers are encrypted, too.</summary>
public static class KestraRequest
{
    /// <summary>
    /// Sends a GET request. The encrypted parameters are appended to the address without a separator. Returns an empty text if there's no
    /// answer, or one that can't be decrypted.
    /// </summary>
    public static async Task<string> GetAsync(string url, IReadOnlyDictionary<string, string>? parameter = null)
    {
        var (error, text) = await WebRequestHelper.Get(url + GetParameter(parameter), WebRequestHelper.DefaultTimeoutSeconds);
        if (!error.IsError) return DecryptResponse(text!);
        Debugger.Verbose($"KestraRequest.GetAsync: {error.text}");
        return "";
    }

    public static string GetParameter(IReadOnlyDictionary<string, string>? parameter)
    {
        if (parameter is not { Count: > 0 }) return "";
        var words = parameter.Select(pair => $"{pair.Key}={WebUtility.UrlEncode(pair.Value)}");
        return Uri.EscapeDataString(Encryptor.Encrypt(string.Join('&', words)));
    }

    public static string DecryptResponse(string responseText)
    {
        try
        {
            return Encryptor.Decrypt(responseText);
        }
        catch (Exception e)
        {
            Debugger.Error($"KestraRequest.decrypt Fail.. text : {responseText}, exception: {e.Message}");
            return "";
        }
    }
}

/// <summary>A request whose parameters are encrypted in its address. The answer is JSON, usually encrypted, too.</summary>
public abstract record KestraRequest<TAnswer>(string Service, string Path) : Call<TAnswer>
{
    internal override async Task<Answer<TAnswer>> Send()
    {
        if (await Server.Address(ConfigManager.Get(Service, "url", "")) is not { } root) return new(default, Trouble.Unreachable);
        var words = Members.ToDictionary(member => member.Name, member => $"{member.Value}");
        var (error, text) = await WebRequestHelper.Get($"{root}{Path}?data={KestraRequest.GetParameter(words)}",
            ConfigManager.Get(Service, "timeOutSec", WebRequestHelper.DefaultTimeoutSeconds));
        if (error.isNetworkError) return new(default, Trouble.Unreachable, error.text!);
        if (error.IsError) return new(default, Trouble.Damaged, error.text!);
        return await WebRequestHelper.Elsewhere<Answer<TAnswer>>(() =>
            Json.Compact.TryRead(Decipher(text!), out TAnswer? value, out string fault)
                ? new(value) : new(default, Trouble.Damaged, fault));
    }

    private protected virtual string Decipher(string text) => Encryptor.Decrypt(text);
}
