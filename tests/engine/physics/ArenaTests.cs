/*
 * Checks the movement and collisions of discs among polygons in an Arena of 10 by 10. The
 * constructor directs contacts with solid polygons into touches and those with triggers into
 * entries; tests place boxes, launch discs, call Step and compare. A step lasts 0.02 seconds, so a
 * disc with speed 9.5 covers 0.19 in each. Box positions are centres, so a box of width 1 at x = 2
 * has its left face at 1.5.
 */
using Zephra.Tools;

namespace Zephra.Engine.Tests;

public sealed class ArenaTests
{
    const int LayerA = 1, LayerB = 2;

    readonly Arena arena = new(new(-5, -5), new(5, 5));
    readonly List<(Disc Disc, Contact Contact)> touches = [], entries = [];

    public ArenaTests()
    {
        arena.Touched = (disc, contact) => touches.Add((disc, contact));
        arena.Entered = (disc, contact) => entries.Add((disc, contact));
    }

    Polygon AddBox(double x, double y, double width, double height, bool isTrigger = false)
    {
        var box = Polygon.Box(width, height);
        box.IsTrigger = isTrigger;
        box.Place(new(x, y));
        arena.Add(box);
        return box;
    }

    Disc Launch(double x, double y, double speedX, double speedY)
    {
        var disc = new Disc { Position = new(x, y), Velocity = new(speedX, speedY) };
        arena.Add(disc);
        return disc;
    }

    void Step(int times)
    {
        for (int i = 0; i < times; i++) arena.Step();
    }

    [Fact]
    public void Balls_stay_where_they_may_be()
    {
        using var report = new StringWriter();
        // The report becomes the failure message, since the result alone wouldn't tell what went
        // wrong.
        Assert.True(PhysicsSoak.Run(report, 200_000) == 0, report.ToString());
    }

    /// <summary>
    /// The face at 1.5 is upright, so only the x part of (3, 4) turns round and the speed stays 5.
    /// </summary>
    [Fact]
    public void A_bounce_tells_where_and_keeps_the_speed_of_the_disc()
    {
        var block = AddBox(2, 0, 1, 1);
        var disc = Launch(1, -0.5, 3, 4);
        Step(10);
        var (_, contact) = Assert.Single(touches);
        Assert.Equal(block, contact.Polygon);
        Assert.Equal(new(-1, 0), contact.Normal);
        Assert.Equal(1.5, contact.Point.X, 1e-12);
        Assert.Equal(1.5 - disc.Radius, contact.Center.X, 1e-12);
        Assert.Equal(-3, disc.Velocity.X, 1e-12);
        Assert.Equal(4, disc.Velocity.Y, 1e-12);
    }

    [Fact]
    public void A_listener_may_send_the_disc_anywhere()
    {
        AddBox(2, 0, 1, 1);
        var trigger = AddBox(-3, 0, 0.2, 0.2, isTrigger: true);
        var disc = Launch(1, 0, 9.5, 0);
        // Replaces the recorder of the constructor, whereas the += below keeps it, so entries
        // still fills.
        arena.Touched = (disc, _) =>
        {
            disc.Position = new(-3, 2);
            disc.Velocity = new(0, -9.5);
        };
        // Changes the arena from within its own step: the trigger and the disc leave and another
        // disc comes. The disc has to stop where it entered, just above the trigger's top edge at
        // 0.1.
        arena.Entered += (disc, _) =>
        {
            arena.Remove(trigger);
            arena.Remove(disc);
            Launch(3, 3, 1, 0);
        };
        Step(50);
        Assert.Equal(trigger, Assert.Single(entries).Contact.Polygon);
        Assert.Null(disc.Arena);
        Assert.Equal(-3, disc.Position.X);
        Assert.InRange(disc.Position.Y, 0, 0.2);
    }

    [Fact]
    public void A_trigger_is_entered_once_each_time_and_does_not_stop_the_disc()
    {
        AddBox(0, 0, 2, 2, isTrigger: true);
        AddBox(4, 0, 1, 4);
        var disc = Launch(-3, 0, 9.5, 0);
        // 15 steps bring the disc from -3 to about -0.15, inside the trigger. Being held there and
        // released must not count as entering; the second entry comes after the bounce off the box
        // at 3.5.
        Step(15);
        Assert.Single(entries);
        Assert.InRange(disc.Position.X, -0.5, 0.5);
        disc.IsHeld = true;
        Step(5);
        disc.IsHeld = false;
        Step(50);
        Assert.Equal(2, entries.Count);
        Assert.Single(touches);
    }

    /// <summary>Shoots discs straight or nearly straight into slits that are exactly as wide as the disc, or very slightly wider.</summary>
    [Fact]
    public void No_disc_stays_in_a_slit_of_its_own_width()
    {
        // The tiny widths and slopes lie around the rounding error of a double, where a disc could
        // touch both walls at once.
        string[] stuck = [.. from wider in (double[])[0, 1e-16, 1e-13, 1e-10, 1e-7, 1e-5]
                             from slope in (double[])[0, 1e-16, 1e-13, 1e-10, 1e-7, 1e-5, 1e-3]
                             from angle in (double[])[0, 30, 45]
                             where !LeavesSlit(wider, slope, angle)
                             select $"{wider} {slope} {angle}"];
        Assert.Empty(stuck);
    }

    bool LeavesSlit(double wider, double slope, double angle)
    {
        var field = new Arena(new(-5, -5), new(5, 5));
        var along = Vec.Unit(90 + angle);
        var disc = new Disc { Position = along * -1, Velocity = (along + along.Left * slope).WithLength(9.5) };
        foreach (int side in (int[])[-1, 1])
        {
            var box = Polygon.Box(1, 1);
            // Leaves a gap of twice the radius plus wider between the two boxes.
            box.Place(along.Left * (side * (disc.Radius + 0.5 + wider / 2)), angle);
            field.Add(box);
        }
        field.Add(disc);
        for (int step = 0; step < 30; step++) field.Step();
        // The disc starts at distance 1 from the middle of the slit, so being farther away means
        // that it left, at whichever end.
        return disc.Position.Length > 1;
    }

    [Fact]
    public void Held_discs_keep_their_velocity()
    {
        AddBox(2, 0, 1, 1);
        var held = Launch(0, 0, 9.5, 0);
        held.IsHeld = true;
        Step(20);
        Assert.Equal(default, held.Position);
        Assert.Empty(touches);
        held.IsHeld = false;
        Step(20);
        Assert.Equal(held, Assert.Single(touches).Disc);
    }

    /// <summary>
    /// The block moves 0.03 a step, which is a speed of 1.5, and its right face ends at x = 0. The
    /// resting disc therefore ends one radius further, at 0.07. The slow disc is caught up with and
    /// must leave faster than 1.5 in x, while its total speed stays the same.
    /// </summary>
    [Fact]
    public void A_moving_block_carries_resting_discs_and_outruns_none()
    {
        var block = AddBox(-2, 0, 1, 1);
        var resting = Launch(-1.4, 0, 0, 0);
        var slow = Launch(-1.3, -0.4, 0.5, 2);
        for (int i = 1; i <= 50; i++)
        {
            block.MoveTo(new(-2 + 0.03 * i, 0));
            arena.Step();
        }
        Assert.Equal(0.07, resting.Position.X, 1e-6);
        Assert.True(slow.Velocity.X > 1.5, $"{slow.Velocity}");
        Assert.Equal(new Vec(0.5, 2).Length, slow.Velocity.Length, 1e-9);
    }

    [Fact]
    public void A_block_that_appears_on_a_disc_pushes_it_into_the_field()
    {
        AddBox(-5.075, 0, 0.15, 10);
        var disc = Launch(-4.9, 0, 0, 9.5);
        // Covers the disc completely, next to a wall whose inner face is at -5; the way out to the
        // left would lead out of the field.
        AddBox(-4.9, 0, 1, 1);
        Step(1);
        Assert.InRange(disc.Position.X, -5 + disc.Radius, 5);
        // A cast without movement tests for overlap. The slightly smaller radius lets a disc that
        // merely touches pass.
        Assert.False(arena.Cast(disc.Position, default, disc.Radius - 1e-6, out _));
    }

    [Fact]
    public void A_cast_finds_the_first_polygon_of_its_layers()
    {
        AddBox(-2, 0, 0.2, 0.2, isTrigger: true);
        var near = AddBox(0, 0, 1, 1);
        var far = AddBox(3, 0, 1, 1);
        far.Layer = LayerB;
        // The trigger at -2 is nearer, but casts ignore it.
        Assert.Equal(near, Cast());
        Assert.Equal(far, Cast(LayerB));
        Assert.Equal(near, Cast(LayerA | LayerB));
        Assert.Null(Cast(4));
        arena.Remove(near);
        Assert.Equal(far, Cast());

        // The far box begins at 2.5: from 2.45 the distance of 0.05 is within the radius, from
        // 2.42 the 0.08 is not.
        Assert.True(arena.Cast(new(2.45, 0), default, 0.07, out _));
        Assert.False(arena.Cast(new(2.42, 0), default, 0.07, out _));

        // The default of -1 has all bits set and so covers all layers.
        Polygon? Cast(int layers = -1) => arena.Cast(new(-4, 0), new(20, 0), 0.07, out var contact, layers) ? contact.Polygon : null;
    }
}
