namespace Zephra;

/// <summary>
/// Sends requests to the services. Each request gets an answer within about a minute, and never throws. If the player has changed in the
/// meantime, the answer counts as missing.
/// </summary>
public static class Server
{
    /// <summary>The time after which a request has failed. While the computer sleeps, this time stands still.</summary>
    internal const double MaxCallSeconds = 60;

    /// <summary>
    /// The time that an answer may take on a slow line. Code that waits for several answers, one after the other, waits this long for each.
    /// </summary>
    public const double SlowAnswerSeconds = 7;

    const string UnknownKey = "Invalid authentication credentials";

    static readonly PerRun<Func<object, object?>?> fake = new();

    /// <summary>
    /// The common address of all services whose configured address is only a path, such as "/teams". Null if there are none. The program
    /// sets it at its start.
    /// </summary>
    public static Task<Uri?> Home { get; set; } = Task.FromResult<Uri?>(null);

    /// <summary>
    /// The name of the services that the game uses. Empty for the services that the game starts itself. The player has a separate account
    /// for each name.
    /// </summary>
    public static string HomeName { get; set; } = "";

    /// <summary>Whether the game has started its services itself. Their data never leave this computer.</summary>
    public static bool IsHomeOwn => HomeName == "" && Home is { IsCompletedSuccessfully: true, Result: not null };

    /// <summary>Returns the key for data of an account. The data are stored separately for each <see cref="HomeName"/>.</summary>
    internal static string AtHome(string key) => HomeName == "" ? key : $"{key}@{HomeName}";

    public static Task<Answer<T>> Ask<T>(Call<T> call) => Ask(call, call.SavesFirst, call.Send);

    public static Task<Answer<T>> Ask<T>(CloudQuestion<T> question) =>
        Ask(question, question.SavesFirst, () => CloudCall.Send(question));

    static async Task<Answer<T>> Ask<T>(object question, bool savesFirst, Func<Task<Answer<T>>> send)
    {
        int player = PlayerState.Version;
        if (savesFirst && !await Save()) return new(default, Trouble.Unreachable, "the disk refuses what belongs to it");
        var answer = player == PlayerState.Version ? await Send(question, send) : default;
        return player == PlayerState.Version ? answer : new(default, Trouble.Unreachable, "for another player");
    }

    static async Task<bool> Save()
    {
        await WebRequestHelper.DoBefore(Preferences.Flush);
        return !Preferences.IsRefused;
    }

    static async Task<Answer<T>> Send<T>(object question, Func<Task<Answer<T>>> send)
    {
        if (fake.Value is { } answering)
        {
            object? answered = answering(question);
            return Made<T>(answered is Task<object?> later ? await later : answered);
        }
        try
        {
            var sent = send();
            var answer = await sent.InTime(MaxCallSeconds) ? await sent : new(default, Trouble.Unreachable, "timeout");
            await After.FrameIfBusy(); // the code that awaits the answer may have a lot to do
            if (answer.Trouble == Trouble.Unreachable) GlobalNetworkChecker.Doubt();
            if (answer.Trouble != Trouble.None) Debugger.Verbose($"{question.GetType().Name} : {answer.Trouble} / {answer.Reason}");
            return answer;
        }
        catch (Exception e)
        {
            Debugger.Error($"{question.GetType().Name} failed", e);
            return new(default, Trouble.Damaged, e.Message);
        }
    }

    /// <summary>
    /// Lets tests and the gallery answer in place of the services: with a value, a whole Answer, null for no answer, or a task that returns
    /// one of these.
    /// </summary>
    public static void Fake(Func<object, object?>? answer) => fake.Value = answer;

    static Answer<T> Made<T>(object? value) => value switch
    {
        Answer<T> answer => answer,
        T good => new(good),
        _ => new(default, Trouble.Unreachable),
    };

    /// <summary>
    /// Returns the full address for a configured one. A path such as "/name" lies below <see cref="Home"/>. Null if the service has no
    /// address.
    /// </summary>
    internal static async Task<string?> Address(string configured) => configured switch
    {
        "" => null,
        ['/', ..] => await Home is { } home ? home.GetLeftPart(UriPartial.Authority) + configured : null,
        _ => configured,
    };

    /// <summary>
    /// Whether an answer says that the session has expired. An answer without an error status must consist of the error text alone: in a
    /// longer one, a player may have written it.
    /// </summary>
    internal static bool IsExpired(WebRequestError error, string? text) =>
        error.isHttpError && text?.Contains(UnknownKey) == true || text?.Trim() == UnknownKey;
}
