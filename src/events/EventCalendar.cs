namespace Zephra;

/// <summary>
/// Begins and ends whatever comes and goes with the date: when a scene begins, and every second in the lobby. All other code only asks how
/// it stands.
/// </summary>
public static class EventCalendar
{
    static readonly Action[] updates =
    [
        CustomAdventureManager.Instance.CheckDate, MedalRushManager.Update, StarLeagueManager.Update, EventManager.Update,
        PremiumPassManager.Update,
    ];

    /// <summary>An event that fails leaves the others alone.</summary>
    public static void Update()
    {
        foreach (var update in updates) Guard.Try(update, $"{update.Method.DeclaringType?.Name}");
    }
}
