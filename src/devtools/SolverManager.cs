namespace Zephra;

/// Plays levels by itself for the developers; it isn't there yet.
public static class SolverManager
{
    public static bool IsActive => false;
}
