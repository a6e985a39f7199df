namespace Zephra;

/// The streak of cleared levels that earns gifts. No medal rush is running yet.
public static class MedalRushManager
{
    public static int MedalRushCount => 0;
}
