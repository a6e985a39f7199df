namespace Zephra.Engine.Tests;

static class FrameByFrame
{
    /// <summary>Fifty frames make a second when nothing else is said.</summary>
    public static void Frames(int count, double seconds = 0.02)
    {
        for (int i = 0; i < count; i++) Loop.Frame(seconds);
    }
}
