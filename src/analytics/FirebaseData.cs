namespace Zephra;

/// What a level's player has used, told at its end. Nobody counts yet.
public static class FirebaseData
{
    public static int use_hammer_count, use_laser_count, use_doubleball_count, use_thunder_count;

    public static void Init() { }
    public static void SetCurrentLevel(int level) { }
    public static void Send() { }
}
