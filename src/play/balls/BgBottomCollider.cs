namespace Zephra;

/// <summary>The ground: balls land on it.</summary>
public sealed class BgBottomCollider : Component, ICollisionListener
{
    public void OnContact(in Meeting meeting)
    {
        if (meeting.Body.Get<Ball>() is not { } ball) return;
        if (ball is { IsCopyBall: false, Type: BallType.BUBBLE }) ball.SetBallType(BallType.BUBBLE_USED);
        else GameManager.Instance.StopBall(ball);
    }
}
