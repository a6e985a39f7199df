namespace QarthModule.Lumio;

/// <summary>Lets the back key close what hangs open above a screen, as long as its object can be seen.</summary>
public sealed class ClosesOnEscape(Action close) : Component, IEscapeListener
{
    protected override void OnEnabled() => EscapeButtonHandler.Instance.PushListener(this);
    protected override void OnDisabled() => EscapeButtonHandler.Instance.Remove(this);
    public void OnEscape() => close();
}
