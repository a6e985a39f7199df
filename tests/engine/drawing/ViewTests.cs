using System.Numerics;

namespace Zephra.Engine.Tests;

public sealed class ViewTests : IDisposable
{
    public void Dispose() => View.Resize(640, 1136);

    /// <summary>A window that fills the display of a notebook, with a notch in the middle of the upper edge.</summary>
    [Fact]
    public void The_screen_keeps_clear_of_what_the_window_may_hide()
    {
        View.Resize(1512, 982, new(0, 37, 1512, 982));
        var top = Vector2.Transform(new(0, View.HalfHeight), View.ToWindow);
        Assert.Equal(756, top.X, 0.01f);
        Assert.Equal(37, top.Y, 0.01f);
        Assert.Equal(View.HalfHeight, View.FromWindow(top).Y, 0.001f);
        Assert.Equal(0, View.Area.Top * View.Scale + 37, 0.01f);
        Assert.Equal(982, (View.Area.Bottom - View.Area.Top) * View.Scale, 0.01f);
    }

    /// <summary>Some systems may report this size for a minimised window.</summary>
    [Fact]
    public void A_window_without_a_size_keeps_the_places_finite()
    {
        View.Resize(0, 0, new(0, 0, 0, 0));
        Assert.True(float.IsFinite(View.Area.Width) && float.IsFinite(View.FromWindow(default).X));
    }
}
