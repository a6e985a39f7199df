using System.Security.Cryptography;
using System.Text;

namespace Zephra;

public enum SyncResult { Success, Fail, NotAllowed }

public enum UploadFailReason { SessionExpired, ServerUpdateFail, NeedUpdateClient, NeedHelpContact, Unknown }

public readonly record struct UploadClientDataParam(string dataConverterKey, int index = DataConverterBase.NoIndex);

/// <summary>
/// The cloud save: a copy of the player's save on a server, so that they can play on at another computer. Each change gives the save a
/// new version id. By it, a computer knows whether the server still has its own save, and the server refuses to replace a version that the
/// player hasn't agreed to give up. The cloud save is in one of four states:
/// <code>
/// Unknown     the server may have another save by now, and is asked
/// MustChoose  it has one, and the player has to choose between the two
/// OnlyHere    it has one, but the player goes on here without a question
/// Synced      the server has this computer's save, and gets each change
/// </code>
/// The state becomes Unknown after a log-in and after the player's answer, when the server refuses a change, and when the player comes back
/// to this computer: they may have gone on at another one. But a question stays due until it's answered.
/// </summary>
public static partial class MirraneHelper
{
    sealed record UpdateData(string deviceId, string lastUpdatedAt, string nextUpdatedAt, int revision,
        IReadOnlyDictionary<string, string> maps)
        : FormCall<Saved>("mirrane", "/UpdateData")
    {
        internal override bool SavesFirst => true;
    }

    sealed record Saved(string? result, string? lastUpdatedAt, int revision);

    enum State { Unknown, MustChoose, OnlyHere, Synced }

    const string None = "NONE";

    /// <summary>The time between two checks for changes to upload.</summary>
    const double IntervalSeconds = 1;

    const double RetrySeconds = 20;

    /// <summary>The absence after which a player who has chosen no save is asked again, even about the same ones.</summary>
    const double LongAbsenceSeconds = 4 * 3600;

    static readonly Kept<string> deviceId = new("VRX_DEVICE_ID", None) { StaysHere = true };

    // Stored separately for each Server.HomeName, as the player has another account at each of them.
    static readonly Kept<string> lastUpdatedAt = new("MIRRANE_LAST_UPDATED_AT", None) { StaysHere = true },
        nextUpdatedAt = new("MIRRANE_NEXT_UPDATED_AT", "") { StaysHere = true },
        sent = new("MIRRANE_SENT", "") { StaysHere = true };
    static readonly Kept<int> revision = new("MIRRANE_REVISION") { StaysHere = true };

    static readonly PerRun<Task?> watching = new();
    static readonly PerRun<Task> uploading = new(() => Task.CompletedTask);
    static readonly PerRun<State> state = new();

    /// <summary>The value of <see cref="Preferences.Saves"/> at the last successful upload.</summary>
    static readonly PerRun<int> sentSaves = new();

    /// <summary>The time before which the server isn't asked again after a failure, in seconds since the program's start.</summary>
    static readonly PerRun<double> nextTry = new();

    /// <summary>Whether players who haven't signed in have a cloud save, too.</summary>
    internal static readonly PerRun<bool> takesAnybody = new(() => ConfigManager.Get("mirrane", "useAnonymousSync", false));

    public static event Action<UploadFailReason>? OnFailUploadData;

    static bool IsAllowed => takesAnybody.Value || KaironHelper.IsSocialLoggedIn;

    /// <summary>Whether changes are uploaded. Otherwise, an upload could overwrite a save that the player wants to keep.</summary>
    public static bool IsSyncInitialized => state.Value == State.Synced;

    internal static bool IsUploading => !uploading.Value.IsCompleted;

    internal static string DeviceId
    {
        get
        {
            if (deviceId.Value == None) deviceId.Value = $"{Guid.NewGuid()}_DEVICEID";
            return deviceId.Value;
        }
    }

    static string Home => Server.AtHome("");

    /// <summary>The version id of the save that was last sent to the server, received from it, or given up there.</summary>
    static string LastUpdatedAt => lastUpdatedAt[Home].Value;

    /// <summary>
    /// The version id that the next upload will get. If the answer to the upload is lost, the save is recognised by this id.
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

    internal static bool IsKnownToServer => LastUpdatedAt != None;

    public static bool IsReadyToSync => KaironHelper.IsReady && IsDataObjectReady;

    /// <summary>
    /// Uploads all changes at once, without waiting for the result. Changes are also uploaded without this call, soon after they were
    /// saved.
    /// </summary>
    public static void UploadClientData(string key, int index = DataConverterBase.NoIndex)
    {
        Debugger.Assert(dataConverters.GetValueOrDefault(key)?.GetAllClientDataIndices().Contains(index) == true,
            $"There's no record {key} {index}");
        Upload().Forget();
    }

    public static void UploadClientDatas(params ReadOnlySpan<UploadClientDataParam> records)
    {
        foreach (var (key, index) in records) UploadClientData(key, index);
    }

    /// <summary>
    /// Uploads all changes before the game ends, and tries at most twice. Sends nothing while the player has to choose a save.
    /// </summary>
    internal static async Task SendLast()
    {
        for (int tries = 0; tries < 2; tries++) // the server may refuse the first upload: it has to be asked for its save then
        {
            await UntilCompared();
            await uploading.Value; // otherwise, Upload would only join this one, which may fail
            await Upload();
        }
    }

    /// <summary>Begins to upload changes, and to sync when the player comes back to this computer.</summary>
    static void BeginWatching()
    {
        if (watching.Value != null) return;
        watching.Value = Watch();
        App.CameBack += OnCameBack;
        GlobalNetworkChecker.OnNetworkStateChanged += isReachable =>
        {
            if (isReachable) nextTry.Value = 0;
        };
    }

    static async Task Watch()
    {
        while (true)
        {
            await After.RealSeconds(IntervalSeconds);
            if (Clock.SinceStart < nextTry.Value || !IsReadyToSync) continue;
            if (IsSyncInitialized && sentSaves.Value != Preferences.Saves) await Upload();
            else if (state.Value == State.Unknown) await Sync();
        }
    }

    /// <summary>Syncs: the player may have gone on at another computer, and what's won in an old save would be lost.</summary>
    static void OnCameBack(double absence)
    {
        if (absence > LongAbsenceSeconds) declined.Value = null;
        Sync().Forget();
    }

    static Task Upload() => IsUploading ? uploading.Value : uploading.Value = UploadAll();

    static async Task UploadAll()
    {
        await After.Frame(); // collects all changes that one event makes
        if (!IsSyncInitialized || !IsReadyToSync || !IsAllowed) return;
        int saves = Preferences.Saves;
        var answer = await Send(records => new UpdateData(DeviceId, LastUpdatedAt, NextUpdatedAt, revision[Home].Value, records),
            known: sent[Home].Value);
        if (answer.IsGood) sentSaves.Value = saves;
        if (answer.Trouble != Trouble.Refused) return;
        var why = ReasonStrToUploadFailReason(answer.Reason);
        OnFailUploadData.Call(why);
        // The player has gone on at another computer, or the answer to the last upload was lost.
        if (why == UploadFailReason.SessionExpired) Sync().Forget();
    }

    /// <summary>Sends this computer's save. If the server has exactly this one already, that counts as a success.</summary>
    static async Task<Answer<Saved>> Send(Func<Dictionary<string, string>, Call<Saved>> call, string? known = null)
    {
        var (game, player) = (GetAllClientDataObjects(), PlayerState.Version);
        var records = await WebRequestHelper.Elsewhere(() => Serialize(game));
        if (player != PlayerState.Version) return default;
        string hash = Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(string.Concat(records.Values))), 0, 8);
        if (hash == known)
        {
            inCommon.Value = new(game, null);
            return new(new("success", LastUpdatedAt, revision[Home].Value));
        }
        var answer = await AskServer(call(records));
        // An answer with another version id than the expected one belongs to an earlier request.
        if (answer.IsGood && answer.Value.lastUpdatedAt != NextUpdatedAt) answer = new(default, Trouble.Damaged);
        if (answer.IsGood)
        {
            Remember(answer.Value.lastUpdatedAt, answer.Value.revision, hash);
            inCommon.Value = new(game, null);
        }
        else nextTry.Value = Clock.SinceStart + RetrySeconds;
        return answer;
    }

    /// <summary>
    /// Sends a request. If the computer has slept before the answer came, it counts as missing: the player may have gone on at another one.
    /// </summary>
    static async Task<Answer<T>> AskServer<T>(Call<T> call)
    {
        double start = Clock.WithSleep;
        var answer = await Server.Ask(call);
        return Clock.WithSleep - start > Server.MaxCallSeconds ? new(default, Trouble.Unreachable) : answer;
    }

    public static UploadFailReason ReasonStrToUploadFailReason(string? reason) => reason switch
    {
        "Unauthorized device" => UploadFailReason.SessionExpired,
        "Error occured in update server data " => UploadFailReason.ServerUpdateFail,
        "Invalid input" => UploadFailReason.NeedUpdateClient,
        "Error occured in update data" => UploadFailReason.NeedHelpContact,
        _ => UploadFailReason.Unknown,
    };

    /// <summary>Remembers the version that the server has: its id, its number and a hash of the records.</summary>
    static void Remember(string? version, int number, string hash) => Preferences.Together(() =>
    {
        lastUpdatedAt[Home].Value = version ?? None;
        nextUpdatedAt[Home].Value = "";
        revision[Home].Value = number;
        sent[Home].Value = hash;
    });

    internal static void ForgetServer()
    {
        state.Value = State.Unknown;
        Remember(None, 0, "");
    }
}
