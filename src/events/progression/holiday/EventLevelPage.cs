namespace Zephra;

/// The levels of a yearly event. There's no such page yet.
public static class EventLevelPage;
