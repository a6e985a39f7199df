namespace QarthModule.Lumio;

/// <summary>Opens a popup by letting it grow while the screen behind it gets dark. Closes it without an animation.</summary>
public sealed class DefaultAnimation(SceneObject root, Curtain? curtain = null) : Component, IPopupAnimation
{
    public float InCurtainAlpha { get; set; } = 0.75f;
    public float InCurtainDuration { get; set; } = 0.12f;
    public float InDuration { get; set; } = 0.25f;

    public Task AnimationIn()
    {
        Tween.Kill(root);
        curtain?.Fall(InCurtainAlpha, InCurtainDuration);
        root.Scale = default;
        return new Sequence()
            .Append(root.ScaleTo(1.02f, InDuration * 0.48f))
            .Append(root.ScaleTo(0.995f, InDuration * 0.32f))
            .Append(root.ScaleTo(1, InDuration * 0.2f))
            .Id("Lumio_PopupOpen").Done();
    }

    public Task AnimationOut() => Task.CompletedTask;
}
