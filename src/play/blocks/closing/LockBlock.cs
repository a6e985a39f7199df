using System.Numerics;
using SkiaSharp;

namespace Zephra;

/// <summary>A block with a lock. It can't be damaged until a key breaks.</summary>
public sealed class LockBlock : BoxBlock
{
    const float OpenSeconds = 0.35f;

    Picture Padlock => Cover!.Get<Picture>()!;

    public override void SetInfo() => Lock();

    /// <summary>Closes the lock, at the start or when undo has brought a key back.</summary>
    public void Lock()
    {
        SetOpen(false);
        Tween.Kill(Cover!);
        Tween.Kill(Padlock);
        Cover!.Scale = Vector2.One;
        Padlock.Color = SKColors.White;
        Padlock.Enabled = true;
    }

    public void UnLock()
    {
        if (IsOpen) return;
        SetOpen(true);
        Cover!.ScaleTo(1.5f, OpenSeconds);
        Padlock.AlphaTo(0, OpenSeconds).Then(() => Padlock.Enabled = false);
    }

    void SetOpen(bool on)
    {
        IsOpen = on;
        TextLife!.Owner.Active = on;
    }
}
