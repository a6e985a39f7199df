namespace Zephra;

public sealed class JoystickHandler : Component
{
    public bool IsUse => false;
    public void Init() { }
    public void SetJoystick(GameManager.STATE state) { }
    public void Reset() { }
}
