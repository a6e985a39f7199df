namespace Zephra;

/// <summary>The texts and pictures of the events.</summary>
public static partial class EventManager
{
    public static string GetEventTitle(EVENT_TYPE type) => GetEvent(type)?.Title ?? "";

    /// <summary>Returns the event's name in the popup about a new version.</summary>
    public static string GetEventUpdatePopupTitle(EVENT_TYPE type) => type == EVENT_TYPE.MOTHERSDAY ? "MOTHER'S DAY" : $"{type}";

    /// <summary>Returns the event's first day, such as "February 1st".</summary>
    public static Phrase GetEventFirstDay(EVENT_TYPE type) => GetEvent(type)?.FirstDay ?? "";

    /// <summary>Returns the last day of the event that runs now, such as "FEB 14th".</summary>
    public static Phrase GetEventLastDay() => Running?.LastDay ?? "";

    /// <summary>Returns the colour of highlighted words on cards, such as "e55e63".</summary>
    public static string GetEventFontColorMain(EVENT_TYPE type) => $"{GetEvent(type)?.FontColor:x6}";

    public static Phrase GetPlayAlarmPopupContent(EVENT_TYPE type) => new(type == EVENT_TYPE.MOTHERSDAY
        ? "<color=#{0:x6}>Collect flowers until {1}!</color>\nBig rewards await you!"
        : "<color=#{0:x6}>Clear levels until {1}!</color>\nBig rewards await you!", Running?.FontColor ?? 0, GetEventLastDay());

    // ---- The names of an event's pictures. For a reward, add its number: "_1" for the first ----

    public static string GetEventPopupIconName(EVENT_TYPE type) => GetPicture("img_popup", type);
    public static string GetEventLevelIconName(EVENT_TYPE type) => GetPicture("img_level", type);
    public static string GetEventLevelWidgetIconName(EVENT_TYPE type) => GetPicture("btn_level", type);
    public static string GetEventLevelWidgetRewardIconName(EVENT_TYPE type) => GetPicture("btn_level_reward", type);
    public static string GetEventRewardTopIconName(EVENT_TYPE type) => GetPicture("img_reward_top", type);
    public static string GetEventRewardBottomIconName(EVENT_TYPE type) => GetPicture("img_reward_bottom", type);
    public static string GetEventProgressIconName(EVENT_TYPE type) => GetPicture("obj_progress", type);

    /// <summary>
    /// Returns the name of the picture on the event's icon. NONE means the event that runs now or, if there's none, the event that the
    /// player has seen last.
    /// </summary>
    public static string? GetEventButtonIconName(EVENT_TYPE type) => (GetEvent(type) ?? LastEvent)?.Picture("icon_event");

    internal static string GetPicture(string kind, EVENT_TYPE type) => $"{kind}_{type}".ToLowerInvariant();
}
