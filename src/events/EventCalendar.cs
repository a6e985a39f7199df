namespace Zephra;

/// <summary>
/// Updates everything that begins or ends with the date, such as events and seasons. Called when a scene begins, and every second in the
/// lobby.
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
