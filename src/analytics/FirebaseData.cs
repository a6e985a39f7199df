namespace Zephra;

/// What a level's player has used, told at its end. Nobody counts yet.
public static class FirebaseData
{
    public static void Init() { }
    public static void SetCurrentLevel(int level) { }
    public static void Send() { }
}
