namespace Zephra;

/// <summary>
/// The one way to ask a service something: there's always an answer, never an exception, and not after a minute. What comes back for a
/// player who isn't there any more is no answer.
/// </summary>
public static class Server
{
    const double LongestCall = 60;

    const string UnknownKey = "Invalid authentication credentials";

    static readonly PerWorld<Func<object, object?>?> fake = new();

    /// <summary>
    /// Where the services are that have no address of their own; null where there are none. The program that begins them says so.
    /// </summary>
    public static Task<Uri?> Home { get; set; } = Task.FromResult<Uri?>(null);

    /// <summary>Empty while these are the game's own services. Others have a name, for the player has another account there.</summary>
    public static string HomeName { get; set; } = "";

    /// <summary>What is kept of an account under that key: one thing for each home.</summary>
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
            return Made<T>(answering(question) is var answered && answered is Task<object?> later ? await later : answered);
        try
        {
            var sent = send();
            var answer = await sent.InTime(LongestCall) ? await sent : new(default, Trouble.Unreachable, "timeout");
            await After.Breath(); // whoever has asked may have much to do now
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
    /// For tests and the gallery: who answers instead, with a value, with a whole Answer, with null for silence, or with a task that ends
    /// with one of them.
    /// </summary>
    public static void Fake(Func<object, object?>? answer) => fake.Value = answer;

    static Answer<T> Made<T>(object? value) => value switch
    {
        Answer<T> answer => answer,
        T good => new(good),
        _ => new(default, Trouble.Unreachable),
    };

    /// <summary>What is configured as "/name" lives at home.</summary>
    internal static async Task<string?> Address(string configured) => configured switch
    {
        "" => null,
        ['/', ..] => await Home is { } home ? home.GetLeftPart(UriPartial.Authority) + configured : null,
        _ => configured,
    };

    /// <summary>By the status or by the answer's own words for an error; what players have written into a good one says nothing.</summary>
    internal static bool IsExpired(WebRequestError error, string? text) =>
        error.isHttpError && text?.Contains(UnknownKey) == true || text?.Trim() == UnknownKey;
}
