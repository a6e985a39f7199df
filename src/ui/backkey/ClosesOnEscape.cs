namespace QarthModule.Lumio;

/// <summary>
/// Closes something that is open above a screen, such as a list, when the player presses Escape. Only listens while its object is visible.
/// </summary>
public sealed class ClosesOnEscape(Action close) : Component, IEscapeListener
{
    protected override void OnEnabled() => EscapeButtonHandler.Instance.PushListener(this);
    protected override void OnDisabled() => EscapeButtonHandler.Instance.Remove(this);
    public void OnEscape() => close();
}
