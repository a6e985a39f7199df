namespace Zephra;

/// <summary>For animations that play a sound on their way.</summary>
public sealed class AnimatorSound(string clipName) : Component
{
    public void PlaySound()
    {
        if (clipName != "NONE") KzSoundHelper.Play(clipName);
    }
}
