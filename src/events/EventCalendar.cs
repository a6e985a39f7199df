namespace Zephra;

/// What ends and begins with time does so here, when a scene begins and every second in the lobby. All else only asks.
public static class EventCalendar
{
    static readonly Action[] updates =
    [
        TimeLeap.Check, CustomAdventureManager.CheckDate, MedalRushManager.Update, StarLeagueManager.Update, PremiumPassManager.Update,
        EventManager.ChooseOffer,
    ];

    /// One that fails leaves the others alone.
    public static void Update()
    {
        foreach (var update in updates) Guard.Try(update, $"{update.Method.DeclaringType?.Name}");
    }
}
