using Zephra.Engine;

namespace Zephra.Tools;

/// Lets the game run as fast as the machine allows: many physics steps a frame, nothing drawn.
static class FastPlay
{
    const float Speed = 10;
    const double FrameSeconds = 0.1;

    /// Whatever takes a player longer than this will never end.
    const int Forever = 600;

    /// How many seconds a player would have waited until it was so. What he speeds up himself is over sooner.
    public static int Until(Func<bool> condition, int atMost = Forever)
    {
        for (int seconds = 0; seconds < atMost; seconds++)
        {
            if (condition()) return seconds;
            // The game sets the speed of play only when it changes.
            if (Clock.Scale < Speed) Clock.Scale *= Speed;
            Loop.Frame(FrameSeconds);
        }
        return atMost < Forever ? atMost : throw new TimeoutException($"hangs in {GameManager.Instance.State}");
    }
}
