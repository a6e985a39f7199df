namespace Zephra;

/// The weekend adventure. None is running yet.
public static class CustomAdventureManager
{
    /// Of what breaks on the first stage.
    public static string GetEffectColor() => "#929292";
}
