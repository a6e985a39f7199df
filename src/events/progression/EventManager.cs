namespace Zephra;

public enum EVENT_TYPE { NONE = -1, VALENTINE, EASTER, MOTHERSDAY, FIREWORKS, SUMMER, HALLOWEEN, THANKSGIVINGDAY, CHRISTMAS }

/// The yearly events. None is running yet.
public static class EventManager
{
    static EventManager() => PlayerState.Forgotten += static () => Running = EVENT_TYPE.NONE;

    internal static EVENT_TYPE Running { get; set; } = EVENT_TYPE.NONE;

    public static EVENT_TYPE GetEventType() => Running;

    /// What players are reminded of around the events, in their own time; nothing more once the running event's last level is cleared.
    public static IEnumerable<(EVENT_TYPE Type, DateTime Date, Phrase Message)> GetLocalPushInfos() => [];

    public static bool IsEventGameMode(GAME_MODE mode) => GameMode.Of(mode) is HolidayMode;
}
