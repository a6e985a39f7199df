using System.Net;

namespace Zephra;

/// <summary>A call whose words travel enciphered in its address. The answer usually is, too: JSON below it.</summary>
public abstract record KestraRequest<TAnswer>(string Service, string Path) : Call<TAnswer>
{
    const float UsualPatience = 15;

    static readonly TextCipher cipher = new(Configuration.Get("controlCentreKey", ""));

    internal override async Task<Answer<TAnswer>> Send()
    {
        if (await Server.Address(ConfigManager.Get(Service, "url", "")) is not { } root) return new(default, Trouble.Unreachable);
        string query = string.Join('&', Members.Select(member => $"{member.Name}={WebUtility.UrlEncode($"{member.Value}")}"));
        var (error, text) = await WebRequestHelper.Get($"{root}{Path}?data={Uri.EscapeDataString(cipher.Encrypt(query))}",
            ConfigManager.Get(Service, "timeOutSec", UsualPatience));
        if (error.isNetworkError) return new(default, Trouble.Unreachable, error.text!);
        if (error.IsError) return new(default, Trouble.Damaged, error.text!);
        return await WebRequestHelper.Read<Answer<TAnswer>>(() =>
            Json.Compact.TryRead(Decipher(text!), out TAnswer? value, out string fault)
                ? new(value) : new(default, Trouble.Damaged, fault));
    }

    private protected virtual string Decipher(string text) => cipher.Decrypt(text);
}
