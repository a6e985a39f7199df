namespace Zephra;

/// The levels of a yearly event. There's no such page yet.
public static class EventLevelPage
{
    /// The event whose level is played.
    public static EVENT_TYPE eventType => EVENT_TYPE.NONE;
}
