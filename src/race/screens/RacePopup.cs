namespace Zephra;

/// <summary>The base of the race's popups: they have a button sound of their own.</summary>
public abstract class RacePopup<TAnswer> : BasePopupHandler<TAnswer>
{
    protected override bool IsDestroyAfterClose => true;
    protected override string ButtonSound => TolvarRaceHelper.ButtonSound;

    /// <summary>Only the popup's own buttons lead out of it.</summary>
    public override void OnEscape() { }

    /// <summary>Where the services haven't told enough of the race, the player hears of it, and the popup doesn't come.</summary>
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
