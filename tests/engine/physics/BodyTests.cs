/*
 * Checks how a moving disc, colliders and contact listeners work together in small scenes. One
 * test lets a ball fly through a trigger into a turned block, while the Ear components write into
 * one shared list, so that the order of their calls can be compared. The other asks Physics.Cast
 * where a collider is after its object has been moved, shrunk or switched off. Time passes through
 * the stage, whose calls move the bodies and the colliders.
 */
using System.Numerics;

namespace Zephra.Engine.Tests;

public sealed class BodyTests
{
    readonly Stage stage = new();
    readonly List<string> calls = [];

    sealed class Ear(string name, List<string> calls, bool fails = false) : Component, ICollisionListener
    {
        public void OnContact(in BodyContact contact)
        {
            calls.Add($"{name} {contact.Collider.Owner.Name}");
            if (fails) throw new("oops");
        }

        public void OnOverlap(in BodyContact contact) => calls.Add($"{name} entered");
    }

    [Fact]
    public void A_ball_bounces_between_blocks_and_both_sides_hear_of_it_even_if_one_fails()
    {
        var board = new SceneObject("board") { Scale = new(2), Position = new(0.5f, 0) };
        board.Add(new SceneObject("gate") { Collider.Box(0.2f, 0.2f), new Ear("gate", calls) });
        board.Children[0].Get<Collider>()!.IsTrigger = true;
        // Turned by 90 degrees, the box has its 0.2 side along x, which the board's scale of 2
        // makes 0.4.
        board.Add(new SceneObject("block") { Position = new(1, 0), Rotation = 90 });
        board.Children[1].Add(Collider.Box(0.4f, 0.2f));
        board.Children[1].Add(new Ear("block", calls, fails: true));
        board.SetParent(null);
        var ball = new SceneObject("ball") { new DiscBody(0.07f), new Ear("ball", calls) };
        ball.SetParent(null);
        var body = ball.Get<DiscBody>()!;
        body.Velocity = new(5, 0);
        stage.Seconds(0.5);
        // The ball's own listener gets no call for the trigger, and the exception from the block's
        // listener must not keep the ball's from being called.
        Assert.Equal(["gate entered", "block block", "ball block"], calls);
        Assert.Equal(new Vector2(-5, 0), body.Velocity);
        // The ball has flown to the block and back. The block's face is at 0.5 + 2 - 0.2, and the ball touches it 0.07 earlier.
        Assert.Equal(2 * 2.23 - 2.5, ball.WorldPosition.X, 3);
    }

    [Fact]
    public void Colliders_follow_their_objects_and_their_switches()
    {
        var block = new SceneObject("block") { Collider.Box(1, 1) };
        block.SetParent(null);
        block.X = 2;
        stage.Frames();
        Assert.Equal((false, true), (IsAt(0), IsAt(2)));
        block.Scale = new(0.5f);
        stage.Frames();
        // At half scale the box begins at 1.75. A disc of 0.07 reaches 1.67 from 1.6, but 1.77
        // from 1.7.
        Assert.Equal((false, true), (IsAt(1.6f), IsAt(1.7f)));
        block.Active = false;
        Assert.False(IsAt(2));

        bool IsAt(float x) => Physics.Cast(new(x, 0), default, 0.07f, 1, out _) != null;
    }
}
