namespace Zephra.Tools;

/// <summary>
/// What the player of an <see cref="OpenGame"/> has, how long that game has run, whether the services have its save, and the answers that
/// he has given since the last time.
/// </summary>
sealed record Standing(Dictionary<string, int> Has, double Seconds, bool IsSaved, Standing.Choice[] Choices)
{
    /// <summary>The player's answer to the question which save goes on, with what he had at this computer just before it.</summary>
    public sealed record Choice(bool IsThisDevice, Dictionary<string, int> Had);

    /// <summary>Returns a line for each thing of which there's less than before, such as "3 purchases in place of 5".</summary>
    public static IEnumerable<string> Lost(Dictionary<string, int> had, Dictionary<string, int> has) =>
        from thing in had
        let left = has.GetValueOrDefault(thing.Key)
        where left < thing.Value
        select $"{left} {thing.Key} in place of {thing.Value}";
}
