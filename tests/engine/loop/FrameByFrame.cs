namespace Zephra.Engine.Tests;

static class FrameByFrame
{
    /// <summary>Runs frames. By default, fifty of them take a second.</summary>
    public static void Frames(int count, double seconds = 0.02)
    {
        for (int i = 0; i < count; i++) Loop.Frame(seconds);
    }
}
