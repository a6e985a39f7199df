namespace Zephra;

public sealed class GameStartWidget : Component
{
    public void SetStartText() { }
}
