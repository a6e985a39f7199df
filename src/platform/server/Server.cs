namespace Zephra;

/// <summary>
/// Sends requests to the services. There's always an answer within a minute, never an exception. If another player has taken over
/// meanwhile, the answer counts as missing.
/// </summary>
public static class Server
{
    const double MaxCallSeconds = 60;

    const string UnknownKey = "Invalid authentication credentials";

    static readonly PerRun<Func<object, object?>?> fake = new();

    /// <summary>
    /// The address of the game's own services, for all that have no address in the configuration. Null if there are none. The program that
    /// starts them sets it.
    /// </summary>
    public static Task<Uri?> Home { get; set; } = Task.FromResult<Uri?>(null);

    /// <summary>
    /// The name of the services that the game uses. Empty for those that it starts itself. The player has another account at services with
    /// another name.
    /// </summary>
    public static string HomeName { get; set; } = "";

    /// <summary>The key for data of an account, which are stored separately for each <see cref="HomeName"/>.</summary>
    internal static string AtHome(string key) => HomeName == "" ? key : $"{key}@{HomeName}";

    public static Task<Answer<T>> Ask<T>(Call<T> call) => Ask(call, call.SavesFirst, call.Send);

    public static Task<Answer<T>> Ask<T>(CloudQuestion<T> question) =>
        Ask(question, question.SavesFirst, () => CloudFunction.Ask(question));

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
    /// For tests and the gallery: answers in place of the services with a value, with a whole Answer, with null for no answer, or with a
    /// task that returns one of them.
    /// </summary>
    public static void Fake(Func<object, object?>? answer) => fake.Value = answer;

    static Answer<T> Made<T>(object? value) => value switch
    {
        Answer<T> answer => answer,
        T good => new(good),
        _ => new(default, Trouble.Unreachable),
    };

    /// <summary>An address that is configured as "/name" lies below <see cref="Home"/>.</summary>
    internal static async Task<string?> Address(string configured) => configured switch
    {
        "" => null,
        ['/', ..] => await Home is { } home ? home.GetLeftPart(UriPartial.Authority) + configured : null,
        _ => configured,
    };

    /// <summary>
    /// Whether the session has expired, by the status or by the text of an error. Texts of successful answers don't count: players may have
    /// written them.
    /// </summary>
    internal static bool IsExpired(WebRequestError error, string? text) =>
        error.isHttpError && text?.Contains(UnknownKey) == true || text?.Trim() == UnknownKey;
}
