/*
 * Checks, with numbers worked out by hand, how a SceneObject gets its place from its parent's
 * size, rotation and scale. Positions count from the parent's centre with y upwards.
 */
using System.Numerics;

namespace Zephra.Engine.Tests;

public sealed class PlaceTests
{
    [Fact]
    public void Anchored_boxes_follow_their_parent()
    {
        // Filling the top of a 500 by 300 card gives a width of 500 - 40 = 460 and y = 300 / 2 =
        // 150.
        var child = new SceneObject("bar", 0, 20) { Anchors = Anchors.FillTop, Pivot = new(0.5f, 1), Grow = new(-40, 20) };
        var corner = new SceneObject("close", 60, 60) { Anchors = Anchors.At(1, 1), Offset = new(-10, -10) };
        var card = new SceneObject("card", 500, 300) { child, corner };
        Assert.Equal((new Vector2(0, 150), new Vector2(460, 20)), (child.Position, child.Size));
        card.Size = new(200, 100);
        Assert.Equal((new Vector2(0, 50), new Vector2(160, 20)), (child.Position, child.Size));
        Assert.Equal(new Vector2(90, 40), corner.Position);
        // Setting Position changes the offset from the anchor at (100, 50) to (-100, -50); at
        // width 400 this gives x = 200 - 100 = 100.
        corner.Position = new(0, 0);
        card.Size = new(400, 100);
        Assert.Equal(new Vector2(100, 0), corner.Position);
    }

    [Fact]
    public void An_object_can_keep_its_place_on_the_screen_under_a_new_parent()
    {
        World.Reset();
        var a = new SceneObject("a") { Position = new(3, 4), Rotation = 90, Scale = new(2) };
        var b = new SceneObject("b") { Position = new(-1, 0), Scale = new(0.5f) };
        var child = new SceneObject("child") { Position = new(1, 0) };
        a.SetParent(null);
        b.SetParent(null);
        child.SetParent(a);
        // (1, 0) is doubled, turned by 90 degrees to (0, 2) and moved by (3, 4), which gives (3,
        // 6).
        Assert.Equal(6, child.WorldPosition.Y, 4);
        child.SetParent(b, keepWorldPlace: true);
        Assert.Equal((3f, 6f), (MathF.Round(child.WorldPosition.X, 4), MathF.Round(child.WorldPosition.Y, 4)));
        Assert.Equal((90f, 2f), (child.WorldRotation, child.WorldScale.X));
        child.SetParent(a);
        // Keeping a world scale of 2 under b's 0.5 needed a local 4, which a plain SetParent
        // leaves alone.
        Assert.Equal(4f, child.Scale.X);
    }
}
