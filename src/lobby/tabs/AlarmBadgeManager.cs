namespace Zephra;

/// <summary>Pages that wear a badge until the player has been there.</summary>
public enum AlarmPage { NONE, MODE, LEVEL, TEAM, RANK }

/// <summary>Remembers where the player has been.</summary>
public static class AlarmBadgeManager
{
    static Kept<bool> Visited(AlarmPage page) => new(GetKey(page));

    public static string GetKey(AlarmPage alarmPage) => $"HAS_VISITED_{alarmPage}_PAGE";

    public static bool HasVisitedPage(AlarmPage page) => Visited(page).Value;
    public static void SetVisitedPage(AlarmPage page, bool value) => Visited(page).Value = value;
}
