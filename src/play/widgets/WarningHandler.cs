namespace Zephra;

public sealed class WarningHandler : Component
{
    public void Show(int width) { }
    public void Close() { }
}
