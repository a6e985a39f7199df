using System.Numerics;
using SkiaSharp;

namespace Zephra;

/// <summary>Shows the chosen boosters at the start of a level.</summary>
public sealed class ReadyBoosterEffectHandler : Component
{
    /// <summary>The distance between two pictures, and the height to which they rise, in world units.</summary>
    const float Distance = 0.95f, Height = 1.5f;

    float ghostSpeed = 1;

    public static void Register()
    {
        Templates.Add("BallBooster", () => Build(DropIn));
        Templates.Add("GhostBooster", () => Build(DriveOut));
    }

    static SceneObject Build(Func<SceneObject, Tween> move) =>
        new("booster", 0.96f, 0.96f) { new Picture((string?)null) { TakesPointer = false }, new MovingEffect(move) };

    /// <summary>Shows the boosters side by side above the launcher, and lets their balls drop into it.</summary>
    public void ShowBallBoosterEffect(IEnumerable<ReadyBooster> taken, Vector2 launcher)
    {
        var boosters = taken.Where(booster => booster.Ball != null).ToList();
        for (int i = 0; i < boosters.Count; i++)
            Show("BallBooster", boosters[i], launcher + new Vector2((i - (boosters.Count - 1) / 2f) * Distance, 0));
    }

    public void ShowRemoveGhostEffect(float speed)
    {
        ghostSpeed = speed;
        Show("GhostBooster", ReadyBoosterManager.GetReadyBooster(ReadyBooster.RemoveGhost), default);
    }

    static void Show(string effect, ReadyBooster booster, Vector2 place) =>
        GameManager.Instance.ShowEffect(effect, place).Get<Picture>()!.Name = booster.Picture;

    static Tween DropIn(SceneObject booster)
    {
        booster.Get<Picture>()!.Color = SKColors.White;
        booster.Scale = new(0.3f);
        return new Sequence().Append(booster.ScaleTo(1, 0.3f).Ease(Ease.OutBack)).Join(booster.MoveBy(new(0, Height), 0.3f)).Wait(0.35f)
            .Append(booster.ScaleTo(0.2f, 0.25f).Ease(Ease.InQuad)).Join(booster.MoveBy(new(0, -Height), 0.25f).Ease(Ease.InQuad));
    }

    /// <summary>Lets the ghost grow and fly away.</summary>
    static Tween DriveOut(SceneObject ghost)
    {
        float speed = GameManager.Instance.readyBoosterEffectHandler.ghostSpeed;
        var picture = ghost.Get<Picture>()!;
        picture.Color = SKColors.White;
        ghost.Scale = new(0.5f);
        return new Sequence().Append(ghost.ScaleTo(2.2f, 0.4f / speed).Ease(Ease.OutBack)).Wait(0.3f / speed)
            .Append(ghost.MoveBy(new(0, 3), 0.65f / speed).Ease(Ease.InQuad)).Join(picture.AlphaTo(0, 0.65f / speed));
    }
}
