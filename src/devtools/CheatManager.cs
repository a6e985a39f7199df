namespace Zephra;

/// Asked by everything that is only for developers.
public static class CheatManager
{
    public static bool IsCheat => Profile.IsEnableCheat;
}
