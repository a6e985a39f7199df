/*
 * Ends the flight of a ball that touches it, unless CheckBubbleBall holds and ApplyBubbleBall
 * takes over; other bodies are ignored.
 */
namespace Zephra;

/// <summary>The ground, on which balls land.</summary>
public sealed class BgBottomCollider : Component, ICollisionListener
{
    public void OnContact(in BodyContact contact)
    {
        if (contact.Body.Get<Ball>() is not { } ball) return;
        var game = GameManager.Instance;
        if (game.CheckBubbleBall(ball)) game.ApplyBubbleBall(ball);
        else game.StopBall(ball);
    }
}
