namespace Zephra;

/// <summary>
/// Begins and ends events and seasons by the date. Called after loading, whenever the lobby opens, and every second in the lobby.
/// </summary>
public static class EventCalendar
{
    static readonly Action[] updates =
    [
        CustomAdventureManager.Instance.CheckDate, MedalRushManager.Update, StarLeagueManager.Update, EventManager.Update,
        PremiumPassManager.Update,
    ];

    /// <summary>Runs all updates. If one fails, the others still run.</summary>
    public static void Update()
    {
        foreach (var update in updates) Guard.Try(update, $"{update.Method.DeclaringType?.Name}");
    }
}
