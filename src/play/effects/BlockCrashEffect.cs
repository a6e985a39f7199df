namespace Zephra;

public sealed class BlockCrashEffect : Component
{
    public void SetColor(int color) { }
}
