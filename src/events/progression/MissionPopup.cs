namespace Zephra;

/// Daily missions. None is running yet, so nothing counts.
public static class MissionPopup
{
    /// 1 when today's mission is done and its reward waits.
    public static int IsComplete() => 0;

    public static void UpdateBlockCount(CBlock block) { }
}
