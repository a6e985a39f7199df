namespace Zephra;

/// Counters that report when they pass a mark. There are no marks yet.
public static class ActionEventManager
{
    public static void AddValue(string key, int amount) { }
}
