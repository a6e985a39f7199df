namespace Zephra;

/// <summary>The base of the race's popups: they have a button sound of their own, and lead on by themselves.</summary>
public abstract class RacePopup<TAnswer> : BasePopupHandler<TAnswer>
{
    protected override bool IsDestroyAfterClose => true;
    protected override string ButtonSound => TolvarRaceHelper.ButtonSound;

    /// <summary>Closes this popup once no other is coming or going, even where one stands above it.</summary>
    protected async Task Finish(TAnswer? answer)
    {
        await PopupManager.WaitStable();
        if (!Leaving.IsCancellationRequested) PopupManager.CloseByName(GetName(), answer, IsDestroyAfterClose);
    }

    protected static void CountDown(Timer timer, DateTime end, Action? ended = null)
    {
        timer.StopTimer();
        timer.CountDown(() => end - ClientTime.GetClientTime(), ended, "Finished");
    }
}
