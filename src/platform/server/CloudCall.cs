using QarthModule.Security;

namespace Zephra;

/// <summary>
/// A call to a cloud function. Its own members are a FlatBuffers table, in the order of the fields' ids, and so are those of the answer.
/// Both travel enciphered.
/// </summary>
public abstract record CloudCall<TAnswer>(string Path) : Call<TAnswer>
{
    const float Patience = 15;

    internal override async Task<Answer<TAnswer>> Send()
    {
        if (await Server.Address(ConfigManager.Get("functions", "url", "")) is not { } root) return new(default, Trouble.Unreachable);
        string? key = KaironHelper.SessionKey;
        var headers = new Dictionary<string, string> { ["Content-Type"] = "text/plain" };
        if (key != null) headers["apiKey"] = key;
        var (error, text) = await WebRequestHelper.Post(root.TrimEnd('/') + Path, Crypto.EncryptWithAES(Message()), Patience, headers);
        if (Server.IsExpired(error, text))
        {
            KaironHelper.SetSessionExpire(key);
            return new(default, Trouble.Expired);
        }
        if (error.isNetworkError) return new(default, Trouble.Unreachable, error.text!);
        if (error.IsError) return new(default, Trouble.Refused, text ?? error.text!);
        return await WebRequestHelper.Read(() => Read(Convert.FromBase64String(Crypto.DecryptWithAES(text!))));
    }

    private protected virtual byte[] Message() => FlatMessage.Write(this);

    /// <summary>On another thread.</summary>
    private protected virtual Answer<TAnswer> Read(byte[] message) => new(FlatMessage.Read<TAnswer>(message));
}
