using System.Security.Cryptography;
using System.Text;

namespace Zephra;

public enum UploadFailReason { SessionExpired, ServerUpdateFail, NeedUpdateClient, NeedHelpContact, Unknown }

/// <summary>Keeps the player's records safe on a server, so that he can go on with them on another computer.</summary>
public static partial class MirraneHelper
{
    sealed record UpdateData(string deviceId, string lastUpdatedAt, string nextUpdatedAt, int revision,
        IReadOnlyDictionary<string, string> maps)
        : FormCall<Saved>("mirrane", "/UpdateData")
    {
        internal override bool SavesFirst => true;
    }

    sealed record Saved(string? result, string? lastUpdatedAt, int revision);

    const string None = "NONE", Several = "several";

    /// <summary>In seconds: how often the game looks whether something has been saved that the server doesn't know.</summary>
    const double Interval = 1;

    /// <summary>
    /// In seconds: how long nothing happens until the game tries again what couldn't be sent, and looks from the lobby whether the player
    /// has gone on at another computer.
    /// </summary>
    const double Idleness = 20;

    static readonly Kept<string> deviceId = new("VRX_DEVICE_ID", None) { StaysHere = true };

    // One of each for every home of services: the player has another account there.
    static readonly Kept<string> lastUpdatedAt = new("MIRRANE_LAST_UPDATED_AT", None) { StaysHere = true },
        nextUpdatedAt = new("MIRRANE_NEXT_UPDATED_AT", "") { StaysHere = true },
        possessions = new("MIRRANE_POSSESSIONS", "") { StaysHere = true },
        sentPossessions = new("MIRRANE_SENT_POSSESSIONS", "") { StaysHere = true };
    static readonly Kept<int> revision = new("MIRRANE_REVISION") { StaysHere = true };
    static readonly Kept<IReadOnlyDictionary<string, string>> sent =
        new("MIRRANE_SENT", new Dictionary<string, string>()) { StaysHere = true };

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

    static readonly PerWorld<bool> isChanged = new(), isWatching = new();

    /// <summary>How often something had been saved when the game last looked.</summary>
    static readonly PerWorld<int> seenSaves = new();

    static readonly PerWorld<bool> isSyncInitialized = new(), isUploading = new();

    static Dictionary<string, DataConverterBase> dataConverters => converters.Value;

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
            if (deviceId.Value == None) deviceId.Value = $"{Guid.NewGuid()}_DEVICEID";
            return deviceId.Value;
        }
    }

    static string Home => Server.AtHome("");

    /// <summary>The server's mark on the records that it had from here, or gave here, last.</summary>
    static string LastUpdatedAt => lastUpdatedAt[Home].Value;

    /// <summary>
    /// The mark that the records get with the next change. It stays until an answer comes: if that is lost, the game knows its own change
    /// by it.
    /// </summary>
    static string NextUpdatedAt
    {
        get
        {
            var next = nextUpdatedAt[Home];
            if (next.Value == "") next.Value = $"{Guid.NewGuid():N}";
            return next.Value;
        }
    }

    /// <summary>The server has had the player's game.</summary>
    internal static bool IsKnownToServer => LastUpdatedAt != None;

    /// <summary>What the server has of each record, in short.</summary>
    static IReadOnlyDictionary<string, string> Sent => sent[Home].Value;

    static string InShort(string record) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(record)), 0, 8);

    static bool IsReadyToSync => KaironHelper.IsReady && dataConverters.Values.All(converter => converter.IsReadyToSync);

    /// <summary>
    /// Whatever is saved goes to the server by itself, soon and all of it as one. Who calls this doesn't want to wait for that.
    /// </summary>
    public static void UploadClientData(string key, int index = DataConverterBase.NoIndex)
    {
        Debugger.Assert(Find(NameOf(key, index)) != null, $"There's no record {NameOf(key, index)}");
        Upload().Forget();
    }

    /// <summary>Ends when the server has all that is saved now, or can't be told.</summary>
    internal static async Task SendLast()
    {
        Upload().Forget();
        await After.Until(static () => !IsUploading);
    }

    static async Task Watch()
    {
        if (isWatching.Value) return;
        isWatching.Value = true;
        double idle = 0;
        App.Focused += focused =>
        {
            // He may come from another computer; with a popup before him he rather comes from his browser.
            if (focused && PopupManager.CurrentPopup == null) idle = Idleness + Interval;
        };
        for (; ; idle += Interval, await After.RealSeconds(Interval))
        {
            // The game's own services have no other computer.
            if (idle > Idleness && Server.HomeName != "" && DataConflictResolver.IsReadyToResolve) Sync().Forget();
            else if (seenSaves.Value != Preferences.Saves || idle > Idleness && isChanged.Value) Upload().Forget();
            else continue;
            idle = 0;
        }
    }

    static async Task Upload()
    {
        (isChanged.Value, seenSaves.Value) = (true, Preferences.Saves);
        if (IsUploading) return;
        IsUploading = true;
        try
        {
            // Waits a frame, so that all that one event changes goes together.
            do await After.Frame();
            while (isChanged.Value && IsSyncInitialized && IsReadyToSync && await UploadChanges());
        }
        finally
        {
            IsUploading = false;
        }
        if (isToRepeat.Value && IsReadyToSync) Sync().Forget();
    }

    /// <summary>False where it's no use to go on now. What couldn't be sent goes with the next change, or after a while.</summary>
    static async Task<bool> UploadChanges()
    {
        isChanged.Value = false;
        var game = ThisGame;
        var records = Serialize(game);
        foreach (var (key, inShort) in Sent)
            if (records.GetValueOrDefault(key) is { } record && InShort(record) == inShort) records.Remove(key);
        if (records.Count == 0) return true;
        RememberTry(game);
        string? session = KaironHelper.SessionKey;
        var answer = await Server.Ask(new UpdateData(DeviceId, LastUpdatedAt, NextUpdatedAt, revision[Home].Value, records));
        if (session != KaironHelper.SessionKey) return true;
        if (answer.IsGood)
        {
            Remember(answer.Value.lastUpdatedAt, answer.Value.revision, game, records);
            return true;
        }
        isChanged.Value = true;
        if (answer.Trouble == Trouble.Refused) Refuse(answer.Reason);
        return false;
    }

    /// <summary>
    /// What is sent now may arrive though no answer does. Of several tries under one mark, nobody knows then which the server has.
    /// </summary>
    static void RememberTry(SavedGame game)
    {
        var tried = sentPossessions[Home];
        tried.Value = tried.Value == "" || tried.Value == game.Possessions ? game.Possessions : Several;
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
        // The player has gone on at another computer. Once he's in the lobby, the sync settles which game he keeps.
        if (why == UploadFailReason.SessionExpired) Sync().Forget();
    }

    /// <summary>The server has this game now, and these of its records are new there.</summary>
    static void Remember(string? mark, int number, SavedGame game, IReadOnlyDictionary<string, string> records) =>
        Preferences.Together(() =>
        {
            Remember(mark ?? None, number);
            possessions[Home].Value = game.Possessions;
            var known = Sent.ToDictionary();
            foreach (var (key, record) in records) known[key] = InShort(record);
            sent[Home].Value = known;
        });

    static void Remember(string mark, int number)
    {
        lastUpdatedAt[Home].Value = mark;
        nextUpdatedAt[Home].Value = sentPossessions[Home].Value = "";
        revision[Home].Value = number;
    }
}
