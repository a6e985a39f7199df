namespace Zephra.Engine.Tests;

static class FrameByFrame
{
    /// Fifty frames make a second when nothing else is said.
    public static void Frames(int count, double seconds = 0.02)
    {
        for (int i = 0; i < count; i++) Loop.Frame(seconds);
    }
}
