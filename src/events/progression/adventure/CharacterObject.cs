/*
 * Moves the cub in two layers: the owner holds its place on the board, its facing and its
 * visibility, while the child body holds the picture, the idle squash and the hops. The tweens of
 * the body and the picture carry this object as their id, so that Stop can end them together
 * before another pose begins. Walk awaits its steps one by one and then returns to idle.
 */
using System.Numerics;

namespace Zephra;

/// <summary>The fox cub that walks along the adventure's boards.</summary>
public sealed class CharacterObject : Component
{
    const float Width = 120, Height = 128, StepSeconds = 0.18f, JumpHeight = 46;

    readonly string restingSprite;
    readonly SceneObject body;
    readonly Picture picture;

    public CharacterObject(SceneObject board, string restingSprite = "cha_basic")
    {
        this.restingSprite = restingSprite;
        board.Add(new SceneObject("character") { this });
        picture = new(restingSprite) { TakesPointer = false };
        body = new("body", Width, Height) { picture };
        body.Pivot = new(0.5f, 0);
        // With the pivot at the feet, the idle squash keeps them on the ground; half the height
        // down puts the owner's position at the cub's middle.
        body.Position = new(0, -Height / 2);
        Owner.Add(body);
    }

    public void SetLocalPosition(Vector2 place)
    {
        Owner.Position = place;
        SetIdle();
    }

    public void SetIdle()
    {
        Stop();
        picture.Name = restingSprite;
        body.ScaleTo(new Vector2(1.02f, 0.97f), 1).Ease(Ease.InOutCubic).BackAndForth().Id(this);
    }

    void Stop()
    {
        Tween.Kill(this);
        body.Scale = Vector2.One;
        body.Y = -Height / 2;
        Owner.Scale = Vector2.One;
    }

    public async Task Walk(IEnumerable<CharacterAnimation> steps)
    {
        foreach (var step in steps) await PlayCharacterAnimation(step);
        SetIdle();
    }

    Task PlayCharacterAnimation(CharacterAnimation step)
    {
        Stop();
        Owner.Scale = new(step.IsLeft ? -1 : 1, 1);
        if (step.Gait == Gait.Move) Step("cha_side", "cha_side2");
        else if (step.Gait == Gait.Up) Step("cha_back1", "cha_back2");
        else Jump(step.Seconds);
        return Owner.MoveTo(step.End, step.Seconds).Ease(Ease.Linear).Done();
    }

    void Step(string one, string other) => new Sequence()
        .Do(() => Show(one)).Wait(StepSeconds).Do(() => Show(other)).Wait(StepSeconds).Repeat().Id(this);

    void Show(string sprite)
    {
        picture.Name = sprite;
        KzSoundHelper.Play("weekend_step");
    }

    void Jump(float seconds)
    {
        picture.Name = "cha_jump1";
        KzSoundHelper.Play("weekend_jump");
        // Up and down take half the step each: in a step of 0.5 seconds the body rises from -64 to
        // -18 in 0.25 and is back as the owner arrives.
        body.MoveYTo(JumpHeight - Height / 2, seconds / 2).Ease(Ease.OutQuad).BackAndForth(2).Id(this);
    }

    /// <summary>Lets the cub jump for joy.</summary>
    public Task ClearStage()
    {
        Stop();
        picture.Name = "cha_clear";
        return body.MoveYTo(JumpHeight / 2 - Height / 2, 0.125f).Ease(Ease.OutQuad).BackAndForth(4).Id(this).Done();
    }

    public void Vanish()
    {
        Stop();
        Owner.Scale = default;
    }

    /// <summary>
    /// Grows the owner from the zero scale that Vanish left; the idle squash has to be started
    /// separately.
    /// </summary>
    public Task Reset() => Owner.ScaleTo(1, 0.2f).Ease(Ease.OutBack).After(0.15f).Done();
}
