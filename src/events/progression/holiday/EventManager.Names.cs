namespace Zephra;

/// <summary>What an event says and looks like, by its type; NONE stands for the one that runs now.</summary>
public static partial class EventManager
{
    public static string GetEventTitle(EVENT_TYPE type) => GetEvent(type)?.Title ?? "";

    /// <summary>What the notice of a new version calls the event.</summary>
    public static string GetEventUpdatePopupTitle(EVENT_TYPE type) => type == EVENT_TYPE.MOTHERSDAY ? "MOTHER'S DAY" : $"{type}";

    /// <summary>As in "February 1st".</summary>
    public static Phrase GetEventFirstDay(EVENT_TYPE type) => GetEvent(type)?.FirstDay ?? "";

    /// <summary>As in "FEB 14th", of the event that runs now.</summary>
    public static Phrase GetEventLastDay() => Running?.LastDay ?? "";

    /// <summary>The colour of what is written on cards, as in "e55e63".</summary>
    public static string GetEventFontColorMain(EVENT_TYPE type) => $"{GetEvent(type)?.FontColor:x6}";

    public static Phrase GetPlayAlarmPopupContent(EVENT_TYPE type) => new(type == EVENT_TYPE.MOTHERSDAY
        ? "<color=#{0:x6}>Collect flowers until {1}!</color>\nBig rewards await you!"
        : "<color=#{0:x6}>Clear levels until {1}!</color>\nBig rewards await you!", Running?.FontColor ?? 0, GetEventLastDay());

    // ---- The names of its pictures. A prize's number follows those of rewards: _1 ----

    public static string GetEventPopupIconName(EVENT_TYPE type) => GetPicture("img_popup", type);
    public static string GetEventLevelIconName(EVENT_TYPE type) => GetPicture("img_level", type);
    public static string GetEventLevelWidgetIconName(EVENT_TYPE type) => GetPicture("btn_level", type);
    public static string GetEventLevelWidgetRewardIconName(EVENT_TYPE type) => GetPicture("btn_level_reward", type);
    public static string GetEventRewardTopIconName(EVENT_TYPE type) => GetPicture("img_reward_top", type);
    public static string GetEventRewardBottomIconName(EVENT_TYPE type) => GetPicture("img_reward_bottom", type);
    public static string GetEventProgressIconName(EVENT_TYPE type) => GetPicture("obj_progress", type);

    /// <summary>Where no event runs, that of the last one that the player has met.</summary>
    public static string? GetEventButtonIconName(EVENT_TYPE type) => (GetEvent(type) ?? LastEvent)?.Picture("icon_event");

    internal static string GetPicture(string kind, EVENT_TYPE type) => $"{kind}_{type}".ToLowerInvariant();
}
