using System.Security.Cryptography;
using System.Text;

namespace Zephra;

public enum UploadFailReason { SessionExpired, ServerUpdateFail, NeedUpdateClient, NeedHelpContact, Unknown }

/// <summary>Keeps the player's records safe on a server, so that he can go on with them on another computer.</summary>
public static partial class MirraneHelper
{
    sealed record UpdateData(string deviceId, string lastUpdatedAt, string nextUpdatedAt, IReadOnlyDictionary<string, string> maps)
        : FormCall<Saved>("mirrane", "/UpdateData")
    {
        internal override bool SavesFirst => true;
    }

    sealed record Saved(string? result, string? lastUpdatedAt);

    const string DeviceIdKey = "VRX_DEVICE_ID", StampKey = "MIRRANE_LAST_UPDATED_AT",
        NextStampKey = "MIRRANE_NEXT_UPDATED_AT", SentKey = "MIRRANE_SENT", None = "NONE";

    static readonly PerWorld<Dictionary<string, DataConverterBase>> converters = new(static () => new DataConverterBase[]
    {
        new UserBallSkinDataConverter(),
        new UserGameDataConverter(),
        new UserPiggyBankDataConverter(),
        new UserPremiumPassDataConverter(),
        new UserPurchaseDataConverter(),
        new UserTeamDataConverter(),
        new UserWalletConverter(),
    }.ToDictionary(converter => converter.Key));

    /// <summary>The records that have changed.</summary>
    static readonly PerWorld<HashSet<string>> changed = new(static () => []);

    static readonly PerWorld<bool> isSyncInitialized = new(), isUploading = new();

    static Dictionary<string, DataConverterBase> dataConverters => converters.Value;
    static HashSet<string> waiting => changed.Value;

    /// <summary>The server says why it doesn't take the player's records any more.</summary>
    public static event Action<UploadFailReason>? OnFailUploadData;

    /// <summary>It's settled which game the player goes on with. What is sent before could overwrite another one.</summary>
    public static bool IsSyncInitialized { get => isSyncInitialized.Value; private set => isSyncInitialized.Value = value; }

    /// <summary>Records are on their way to the server.</summary>
    internal static bool IsUploading { get => isUploading.Value; private set => isUploading.Value = value; }

    /// <summary>This installation's own.</summary>
    internal static string DeviceId
    {
        get
        {
            if (Preferences.GetText(DeviceIdKey, None) == None) PrefsHelper.SetText(DeviceIdKey, $"{Guid.NewGuid()}_DEVICEID");
            return Preferences.GetText(DeviceIdKey);
        }
    }

    /// <summary>The server's mark on the records that it had from here, or gave here, last.</summary>
    static string LastUpdatedAt
    {
        get => Preferences.GetText(Server.AtHome(StampKey), None);
        set => Preferences.Together(() =>
        {
            PrefsHelper.SetText(Server.AtHome(StampKey), value);
            Preferences.Delete(Server.AtHome(NextStampKey));
        });
    }

    /// <summary>
    /// The mark that the records get with the next change. It stays until an answer comes: if that is lost, the game knows its own change
    /// by it.
    /// </summary>
    static string NextUpdatedAt
    {
        get
        {
            string key = Server.AtHome(NextStampKey);
            if (!Preferences.Has(key)) PrefsHelper.SetText(key, $"{Guid.NewGuid():N}");
            return Preferences.GetText(key);
        }
    }

    /// <summary>The server has had the player's game.</summary>
    internal static bool IsKnownToServer => LastUpdatedAt != None;

    /// <summary>What the server has of each record, in short.</summary>
    static Dictionary<string, string> Sent
    {
        get => PrefsHelper.LoadJson<Dictionary<string, string>>(Server.AtHome(SentKey));
        set => PrefsHelper.SaveJson(Server.AtHome(SentKey), value);
    }

    static string InShort(string record) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(record)), 0, 8);

    static bool IsReadyToSync => KaironHelper.IsReady && dataConverters.Values.All(converter => converter.IsReadyToSync);

    /// <summary>
    /// Whenever something of a record has changed: it goes to the server as it is when its turn comes, together with what else waits.
    /// </summary>
    public static void UploadClientData(string key, int index = DataConverterBase.NoIndex)
    {
        waiting.Add(NameOf(key, index));
        if (!IsUploading) Upload().Forget();
    }

    static async Task Upload()
    {
        IsUploading = true;
        try
        {
            // Waits a frame, so that all records that one event changes go together.
            do await After.Frame();
            while (waiting.Count > 0 && IsSyncInitialized && IsReadyToSync && await UploadWaiting());
        }
        finally
        {
            IsUploading = false;
        }
        if (isToRepeat.Value && IsReadyToSync) Sync().Forget();
    }

    /// <summary>False where it's no use to go on now. What couldn't be sent goes with the next change, or after the next start.</summary>
    static async Task<bool> UploadWaiting()
    {
        var records = Serialize(waiting.Where(static name => Find(name) != null));
        waiting.Clear();
        foreach (var (key, sent) in Sent)
            if (records.GetValueOrDefault(key) is { } record && InShort(record) == sent) records.Remove(key);
        if (records.Count == 0) return true;
        string? session = KaironHelper.SessionKey;
        var answer = await Server.Ask(new UpdateData(DeviceId, LastUpdatedAt, NextUpdatedAt, records));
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
        // The player has gone on at another computer. Once he's in the lobby, the sync asks him which game he keeps.
        if (why == UploadFailReason.SessionExpired) Sync().Forget();
    }

    static void Remember(string? stamp, IReadOnlyDictionary<string, string> records) => Preferences.Together(() =>
    {
        LastUpdatedAt = stamp ?? None;
        var sent = Sent;
        foreach (var (key, record) in records) sent[key] = InShort(record);
        Sent = sent;
    });
}
