namespace Zephra;

/// Begins and ends whatever comes and goes with the date: when a scene begins, and every second in the lobby. All other code only asks how
/// it stands.
public static class EventCalendar
{
    static readonly Action[] updates =
    [
        TimeLeap.Check, CustomAdventureManager.CheckDate, MedalRushManager.Update, StarLeagueManager.Update, PremiumPassManager.Update,
        EventManager.ChooseOffer,
    ];

    /// An event that fails leaves the others alone.
    public static void Update()
    {
        foreach (var update in updates) Guard.Try(update, $"{update.Method.DeclaringType?.Name}");
    }
}
