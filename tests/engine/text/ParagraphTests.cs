using SkiaSharp;

namespace Zephra.Engine.Tests;

public sealed class ParagraphTests
{
    static readonly TextStyle plain = new(27);

    [Fact]
    public void A_line_longer_than_the_width_breaks()
    {
        var whole = new Paragraph("Do you want to leave your team?", plain);
        var broken = new Paragraph("Do you want to leave your team?", plain, width: whole.Size.X * 0.6f);
        Assert.Equal(whole.Size.Y * 2, broken.Size.Y);
        Assert.InRange(broken.Size.X, whole.Size.X / 3, whole.Size.X * 0.6f);
    }
}
