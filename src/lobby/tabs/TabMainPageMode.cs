namespace Zephra;

public sealed class TabMainPageMode() : ClosedTab("MODES", "Other modes aren't open yet.")
{
    public override TabType TabType => CustomTabType.Mode;
}
