namespace Zephra;

/// Daily missions. None is running yet, so nothing counts.
public static class MissionPopup
{
    public static void UpdateBlockCount(CBlock block) { }
}
