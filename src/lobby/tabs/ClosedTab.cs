namespace Zephra;

/// A page whose part of the game hasn't opened yet, and that says so. Then it's also no news.
public abstract class ClosedTab : BaseTab
{
    protected ClosedTab(string title, string text)
    {
        Owner.ListState(14, 118, 612, 900).Locked(text);
        Owner.Header(title);
    }

    protected override bool CanShowAlarm => false;
}
