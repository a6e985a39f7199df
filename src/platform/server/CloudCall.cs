using QarthModule.Security;

namespace Zephra;

/// <summary>Calls cloud functions: the request and its answer are encrypted FlatBuffers tables.</summary>
static class CloudCall
{
    public static async Task<Answer<T>> Send<T>(CloudQuestion<T> question)
    {
        if (await Address(question.Path) is not { } address) return new(default, Trouble.Unreachable);
        string? key = KaironHelper.SessionKey;
        var headers = new Dictionary<string, string> { ["Content-Type"] = "text/plain" };
        if (key != null) headers["apiKey"] = key;
        var (error, text) = await WebRequestHelper.Post(address,
            Crypto.EncryptWithAES(FlatMessage.Write(question)), WebRequestHelper.DefaultTimeoutSeconds, headers);
        if (Server.IsExpired(error, text))
        {
            KaironHelper.SetSessionExpire(key);
            return new(default, Trouble.Expired);
        }
        if (error.isNetworkError) return new(default, Trouble.Unreachable, error.text!);
        if (error.IsError) return new(default, Trouble.Refused, text ?? error.text!);
        return await WebRequestHelper.Elsewhere(() =>
            new Answer<T>(FlatMessage.Read<T>(Convert.FromBase64String(Crypto.DecryptWithAES(text!)))));
    }

    /// <summary>
    /// Returns the function's address. A path that begins with a slash lies below the common address of all functions. Any other path is a
    /// full address already.
    /// </summary>
    static async Task<string?> Address(string path)
    {
        if (!path.StartsWith('/')) return path;
        string? root = await Server.Address(ConfigManager.Get("functions", "url", ""));
        return root == null ? null : root.TrimEnd('/') + path;
    }
}
