namespace Zephra;

/// What comes and goes with the calendar.
static class EventScreens
{
    public static readonly DateTime Christmas = new(2026, 12, 20, 12, 0, 0, DateTimeKind.Utc);
}
