namespace Zephra;

/// <summary>Lets animations play a sound.</summary>
public sealed class AnimatorSound(string clipName) : Component
{
    public void PlaySound()
    {
        if (clipName != "NONE") KzSoundHelper.Play(clipName);
    }
}
