using System.Numerics;

namespace Zephra;

/// <summary>The line with a padlock between the open steps and the locked ones.</summary>
public sealed class PremiumPassLockLine : Component
{
    const float Height = 12, Edge = 3, LockSize = 62, Seconds = 0.3f;

    readonly SceneObject padlock;
    readonly Fade fade = new();

    public PremiumPassLockLine(SceneObject track)
    {
        track.Put(new("lock line") { this, fade }, 0, 0, Canvas.Width, Height);
        Owner.Order = 1;
        Owner.Put(new("light edge") { new PlaneMeshObject(Tone.Dusk.Light) }, 0, 0, Canvas.Width, Edge);
        Owner.Put(new("band") { new PlaneMeshObject(Tone.Dusk.Deep) }, 0, Edge, Canvas.Width, Height - 2 * Edge);
        Owner.Put(new("dark edge") { new PlaneMeshObject(Tone.Ink.Deep) }, 0, Height - Edge, Canvas.Width, Edge);
        padlock = Owner.Picture("ui_lock", 320 - LockSize / 2, (Height - LockSize) / 2 - 2, LockSize, LockSize).Owner;
    }

    /// <summary>Puts the line above the step of the given index, or hides it for null: all steps are open then.</summary>
    public void Show(int? stepIndex)
    {
        Owner.Active = stepIndex != null;
        fade.Alpha = 1;
        padlock.Scale = Vector2.One;
        if (stepIndex is { } index) Owner.Parent!.Put(Owner, 0, PremiumPassTrack.TopOf(index) - Height / 2, Canvas.Width, Height);
    }

    public Task Unlock()
    {
        padlock.ScaleTo(1.5f, Seconds);
        return fade.AlphaTo(0, Seconds).Done();
    }

    public void Lock(int? stepIndex)
    {
        Show(stepIndex);
        padlock.Scale = new(1.8f);
        fade.Alpha = 0;
        fade.AlphaTo(1, Seconds);
        padlock.ScaleTo(1, Seconds).Ease(Ease.OutBack);
    }
}
