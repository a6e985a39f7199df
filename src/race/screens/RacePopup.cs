namespace Zephra;

/// <summary>The base of the race's popups: they have a button sound of their own.</summary>
public abstract class RacePopup<TAnswer> : BasePopupHandler<TAnswer>
{
    protected override bool IsDestroyAfterClose => true;
    protected override string ButtonSound => TolvarRaceHelper.ButtonSound;

    /// <summary>By default, Escape does nothing.</summary>
    public override void OnEscape() { }

    /// <summary>
    /// Returns the race's data. If the services haven't sent enough of them, tells the player so, and throws, so that the popup isn't
    /// shown.
    /// </summary>
    protected TolvarRaceData Told(TolvarRaceData? data)
    {
        if (data == null) MessageBoxAnim.Show(TolvarRaceHelper.Unstable);
        return Needed<TolvarRaceData>(data);
    }

    protected static void CountDown(Timer timer, DateTime end, Action? ended = null)
    {
        timer.StopTimer();
        timer.CountDown(() => end - ClientTime.GetClientTime(), ended, "Finished");
    }
}
