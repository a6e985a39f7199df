namespace Zephra;

/// <summary>
/// Begins and ends everything that comes and goes with the date, such as events and seasons. It does so when a scene begins, and every
/// second in the lobby. All other code only reads what is on.
/// </summary>
public static class EventCalendar
{
    static readonly Action[] updates =
    [
        CustomAdventureManager.Instance.CheckDate, MedalRushManager.Update, StarLeagueManager.Update, EventManager.Update,
        PremiumPassManager.Update,
    ];

    /// <summary>Updates everything that depends on the date. If one update fails, the others still run.</summary>
    public static void Update()
    {
        foreach (var update in updates) Guard.Try(update, $"{update.Method.DeclaringType?.Name}");
    }
}
