namespace Zephra;

/// <summary>Pages that wear a badge until the player has been there.</summary>
public enum AlarmPage { NONE, MODE, LEVEL, TEAM, RANK }

/// <summary>Remembers where the player has been.</summary>
public static class AlarmBadgeManager
{
    public static bool HasVisitedPage(AlarmPage page) => PrefsHelper.GetBool(GetKey(page));
    public static void SetVisitedPage(AlarmPage page, bool value) => PrefsHelper.SetBool(GetKey(page), value);

    static string GetKey(AlarmPage page) => $"HAS_VISITED_{page}_PAGE";
}
