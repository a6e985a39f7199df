namespace Zephra;

/// <summary>The base of the race's popups: they have a button sound of their own.</summary>
public abstract class RacePopup<TAnswer> : BasePopupHandler<TAnswer>
{
    protected override bool IsDestroyAfterClose => true;
    protected override string ButtonSound => TolvarRaceHelper.ButtonSound;

    /// <summary>Only the popup's own buttons lead out of it.</summary>
    public override void OnEscape() { }

    protected static void CountDown(Timer timer, DateTime end, Action? ended = null)
    {
        timer.StopTimer();
        timer.CountDown(() => end - ClientTime.GetClientTime(), ended, "Finished");
    }
}
