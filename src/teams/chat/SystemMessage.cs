using System.Text.RegularExpressions;

namespace QarthPlatform.Trovan;

/// <summary>Messages about events in a team. They're stored in English, and shown in each player's own language.</summary>
public static class SystemMessage
{
    public const string
        Joined = "{0} joined the team!", Left = "{0} has left the team!", AskedToJoin = "{0} wants to join the team!",
        AskedForHearts = "{0} asking for lives!", Accepted = "{0} was accepted to the team by {1}!",
        KickedOut = "{0} has been kicked out by {1}!",
        Promoted = "{0} was promoted to co-leader!", Leads = "{0} is the new team leader!";

    static readonly (string Key, Regex Shape)[] known =
    [
        .. new[] { Accepted, KickedOut, Joined, Left, AskedToJoin, AskedForHearts, Promoted, Leads }
            .Select(key => (key, new Regex($"^{Regex.Escape(key).Replace(@"\{0}", "(.+)").Replace(@"\{1}", "(.+)")}$",
                RegexOptions.Singleline))),
    ];

    public static string Of(string key, params object[] names) => string.Format(key, names);

    /// <summary>Returns a message in the player's language. Texts that aren't one of these messages are returned as they are.</summary>
    public static Phrase Read(string message)
    {
        foreach (var (key, shape) in known)
            if (shape.Match(message) is { Success: true } match)
                return new(key, [.. match.Groups.Values.Skip(1).Select(name => name.Value)]);
        return Phrase.Foreign(message);
    }
}
