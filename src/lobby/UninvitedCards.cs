namespace Zephra;

/// <summary>
/// Cards that come up by themselves and bring nothing: invitations, explanations, offers. Two at most lie between the player and his next
/// level, wherever they come from: the lobby, a level's result, or a level's start. Whoever has one to show asks here first.
/// </summary>
public static class UninvitedCards
{
    const int Most = 2;

    static readonly PerPlayer<int> shown = new();

    /// <summary>Where the next level begins with an explanation, that finds its place kept.</summary>
    public static bool HaveRoomFor(int cards) =>
        shown.Value + cards + (WillExplain(Root.Data.gameData.LevelNumber) ? 1 : 0) <= Most;

    public static bool HaveRoom => HaveRoomFor(1);

    static bool WillExplain(int level) =>
        Opening.Helpers.Any(helper => helper.Level == level) || TutorialHandler.levels.Contains(level);

    /// <summary>False where a card, or some that follow each other, have to wait for another level. Else they count as shown.</summary>
    public static bool TakeRoom(int cards = 1)
    {
        if (!HaveRoomFor(cards)) return false;
        shown.Value += cards;
        return true;
    }

    /// <summary>A level has begun.</summary>
    public static void BeginAnew() => shown.Value = 0;
}
