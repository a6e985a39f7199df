namespace Zephra;

/// <summary>The base of the race's popups: they have a button sound of their own.</summary>
public abstract class RacePopup<TAnswer> : BasePopupHandler<TAnswer>
{
    protected override bool IsDestroyAfterClose => true;
    protected override string ButtonSound => TolvarRaceHelper.ButtonSound;

    protected static void CountDown(Timer timer, DateTime end, Action? ended = null)
    {
        timer.StopTimer();
        timer.CountDown(() => end - ClientTime.GetClientTime(), ended, "Finished");
    }
}
