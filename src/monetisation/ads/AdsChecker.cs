namespace Zephra;

/// Asks the player about an advertisement that takes too long: he knows best whether it hangs.
public static class AdsChecker
{
    static readonly PerWorld<int> round = new();

    /// After so many milliseconds. Told is what he has answered; who isn't asked any more is told nothing.
    public static async Task Watch(long limit, Action<bool> answered)
    {
        int mine = ++round.Value;
        await After.RealSeconds(limit / 1000.0);
        if (mine == round.Value) answered(NativeInterface.SystemAlert("Zephra", "Is the advertisement stuck?", "Ok", "Cancel"));
    }

    /// It's over.
    public static void End() => round.Value++;
}
