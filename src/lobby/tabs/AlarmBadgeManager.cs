namespace Zephra;

/// <summary>Pages whose buttons have a red dot until the player has opened them.</summary>
public enum AlarmPage { NONE, MODE, LEVEL, TEAM, RANK }

/// <summary>Remembers which pages the player has opened.</summary>
public static class AlarmBadgeManager
{
    static Kept<bool> Visited(AlarmPage page) => new(GetKey(page));

    public static string GetKey(AlarmPage alarmPage) => $"HAS_VISITED_{alarmPage}_PAGE";

    public static bool HasVisitedPage(AlarmPage page) => Visited(page).Value;
    public static void SetVisitedPage(AlarmPage page, bool value) => Visited(page).Value = value;
}
