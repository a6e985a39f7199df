namespace Zephra;

/// A bundle for players who lack the coins to go on. It isn't sold yet.
public static class RescuebundlePopup
{
    public static bool IsShowPopup() => false;

    /// Answers whether it was bought.
    public static Task<bool> Open() => Task.FromResult(false);
}
