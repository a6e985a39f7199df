namespace Zephra;

/// Pages that wear a badge until the player has been there.
public enum AlarmPage { NONE, MODE, LEVEL, TEAM, RANK }

/// Remembers where the player has been.
public static class AlarmBadgeManager
{
    public static bool HasVisitedPage(AlarmPage page) => PrefsHelper.GetBool(GetKey(page));
    public static void SetVisitedPage(AlarmPage page, bool value) => PrefsHelper.SetBool(GetKey(page), value);

    static string GetKey(AlarmPage page) => $"HAS_VISITED_{page}_PAGE";
}
