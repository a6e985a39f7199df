using System.Security.Cryptography;
using System.Text;

namespace Zephra;

public enum UploadFailReason { SessionExpired, ServerUpdateFail, NeedUpdateClient, NeedHelpContact, Unknown }

/// Keeps the player's records safe on a server, so that he can go on with them on another computer.
public static partial class MirraneHelper
{
    sealed record UpdateData(string deviceId, IReadOnlyDictionary<string, string> maps) : FormCall<Saved>("mirrane", "/UpdateData");

    sealed record Saved(string? result, string? lastUpdatedAt);

    const string DeviceIdKey = "VRX_DEVICE_ID", StampKey = "MIRRANE_LAST_UPDATED_AT", SentKey = "MIRRANE_SENT", None = "NONE";

    /// One for each record.
    static readonly Dictionary<string, DataConverterBase> dataConverters = new DataConverterBase[]
    {
        new UserBallSkinDataConverter(),
        new UserGameDataConverter(),
        new UserPiggyBankDataConverter(),
        new UserPremiumPassDataConverter(),
        new UserPurchaseDataConverter(),
        new UserTeamDataConverter(),
        new UserWalletConverter(),
    }.ToDictionary(converter => converter.Key);

    static readonly HashSet<string> waiting = [];

    static MirraneHelper() => World.Emptied += static () =>
    {
        waiting.Clear();
        (IsUploading, IsSyncInitialized, isToRepeat, running) = (false, false, false, null);
    };

    /// The server says why it doesn't take the player's records any more.
    public static event Action<UploadFailReason>? OnFailUploadData;

    /// It's settled which game the player goes on with. What is sent before could overwrite another one.
    public static bool IsSyncInitialized { get; private set; }

    /// Records are on their way to the server.
    internal static bool IsUploading { get; private set; }

    /// This installation's own.
    internal static string DeviceId
    {
        get
        {
            if (Preferences.GetText(DeviceIdKey, None) == None) PrefsHelper.SetText(DeviceIdKey, $"{Guid.NewGuid()}_DEVICEID");
            return Preferences.GetText(DeviceIdKey);
        }
    }

    /// The server's mark on the records that it had from here, or gave here, last.
    static string LastUpdatedAt
    {
        get => Preferences.GetText(Server.AtHome(StampKey), None);
        set => PrefsHelper.SetText(Server.AtHome(StampKey), value);
    }

    /// It has had the player's game.
    internal static bool IsKnownToServer => LastUpdatedAt != None;

    /// What the server has of each record, in short.
    static Dictionary<string, string> Sent
    {
        get => PrefsHelper.LoadJson<Dictionary<string, string>>(Server.AtHome(SentKey));
        set => PrefsHelper.SaveJson(Server.AtHome(SentKey), value);
    }

    static string InShort(string record) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(record)), 0, 8);

    static bool IsReadyToSync => KaironHelper.IsReady && dataConverters.Values.All(converter => converter.IsReadyToSync);

    /// Whenever something of a record has changed: it goes to the server as it is when its turn comes, together with what else waits.
    public static void UploadClientData(string key)
    {
        waiting.Add(key);
        if (!IsUploading) Upload().Forget();
    }

    static async Task Upload()
    {
        IsUploading = true;
        try
        {
            // What one event changes goes at once.
            do await After.Frame();
            while (waiting.Count > 0 && IsSyncInitialized && IsReadyToSync && await UploadWaiting());
        }
        finally
        {
            IsUploading = false;
        }
        if (isToRepeat && IsReadyToSync) Sync().Forget();
    }

    /// False where it's no use to go on now. What couldn't be sent goes with the next change, or after the next start.
    static async Task<bool> UploadWaiting()
    {
        var records = Serialize(waiting.Where(dataConverters.ContainsKey));
        waiting.Clear();
        foreach (var (key, sent) in Sent)
            if (records.GetValueOrDefault(key) is { } record && InShort(record) == sent) records.Remove(key);
        if (records.Count == 0) return true;
        // The server must not know more than the disk: the program may be killed now.
        await Task.Run(Preferences.Flush);
        string? session = KaironHelper.SessionKey;
        var answer = await Server.Ask(new UpdateData(DeviceId, records));
        if (session != KaironHelper.SessionKey) return true;
        if (answer.IsGood)
        {
            Remember(answer.Value.lastUpdatedAt, records);
            return true;
        }
        waiting.UnionWith(records.Keys);
        if (answer.Trouble == Trouble.Refused) Refuse(answer.Reason);
        return false;
    }

    static void Refuse(string reason)
    {
        var why = reason switch
        {
            "Unauthorized device" => UploadFailReason.SessionExpired,
            "Error occured in update server data " => UploadFailReason.ServerUpdateFail,
            "Invalid input" => UploadFailReason.NeedUpdateClient,
            "Error occured in update data" => UploadFailReason.NeedHelpContact,
            _ => UploadFailReason.Unknown,
        };
        OnFailUploadData.Call(why);
        // The player has gone on elsewhere. When he's in the lobby, he says what counts.
        if (why == UploadFailReason.SessionExpired) Sync().Forget();
    }

    static Dictionary<string, string> Serialize(IEnumerable<string> keys) => keys.ToDictionary(key => key, static key =>
    {
        var record = dataConverters[key].LoadFromClient();
        record.Key = key;
        return record.ToJsonStr();
    });

    static void Remember(string? stamp, IReadOnlyDictionary<string, string> records) => Preferences.Together(() =>
    {
        LastUpdatedAt = stamp ?? None;
        var sent = Sent;
        foreach (var (key, record) in records) sent[key] = InShort(record);
        Sent = sent;
    });
}
