namespace QarthModule.Lumio;

/// <summary>Lets Escape close something that is open above a screen, such as a list, while its object is visible.</summary>
public sealed class ClosesOnEscape(Action close) : Component, IEscapeListener
{
    protected override void OnEnabled() => EscapeButtonHandler.Instance.PushListener(this);
    protected override void OnDisabled() => EscapeButtonHandler.Instance.Remove(this);
    public void OnEscape() => close();
}
