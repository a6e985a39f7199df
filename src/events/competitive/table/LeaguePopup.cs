namespace Zephra;

/// <summary>
/// Shows the player's table in a league. After the league's end the popup also gives the player the reward. It does so only once, whatever
/// interrupts it.
/// </summary>
public abstract class LeaguePopup : BasePopupHandler
{
    const float CardTop = 210, CardHeight = 808, FinalDrop = 50, TableTop = 150, FinalTableTop = 196, TableEnd = 784,
        FinalEmblemScale = 1.24f;

    protected const float CardWidth = 580;

    readonly LeagueLook look;
    readonly SceneObject body;
    Label text = null!, cheer = null!;
    Timer timer = null!;
    Celebration celebration = null!;
    LeagueTable table = null!;
    ListState state = null!;
    bool isFinal;

    /// <summary>What the popup shows: the player's present place, or the final result. None means the present place.</summary>
    public enum View { None, CurrentRank, FinalResult }

    protected LeaguePopup(LeagueLook look) => (this.look, body) = (look, Look.Popup(this, _ => Answer()));

    // ---- What each league defines ----

    protected abstract bool IsFinished { get; }

    /// <summary>Whether it's too late to join the league. The time to join may run out while the player chooses a name.</summary>
    protected virtual bool IsClosed => false;

    protected abstract TimeSpan RemainTime { get; }
    protected abstract string Invitation { get; }

    /// <summary>The text that replaces the remaining time when the league is over.</summary>
    protected abstract string FinishText { get; }

    /// <summary>Loads the table. Ends even if the services don't answer. Returns false if they can't tell who is in the table.</summary>
    protected abstract Task<bool> Load();

    protected abstract IReadOnlyList<LeaguePlace> GetPlaces();

    /// <summary>Called when the player sees the table.</summary>
    protected virtual void OnShown(int rank) { }

    /// <summary>
    /// Gives the player the reward, and returns what the popup says about the result. Null if the reward can't be given now.
    /// </summary>
    protected abstract Task<Result?> ClaimPrize(int rank, LeaguePlace mine);

    /// <summary>The player's result: a cheer, a sentence, whether something was won, and what opens next.</summary>
    protected sealed record Result(string Cheer, Phrase Text, bool IsWon, Func<Task> Show);

    /// <summary>
    /// Returns a sentence with the player's place. It doesn't mention a reward, as the player may look at the table again after taking it.
    /// </summary>
    protected static Phrase TellPlace(int rank) =>
        new("You placed {0} of the league!", new Phrase($"{rank}{CommonFunc.GetDaySuffix(rank)}"));

    protected virtual void AddButtons(SceneObject body, float cardTop) { }

    // ---- The screen ----

    /// <summary>
    /// Shows the present table or the final result. The parameter can name one of them; without it, the popup shows the final result if the
    /// league is over. Once the services have answered, the parameter no longer counts.
    /// </summary>
    protected override void Fill(object? param)
    {
        isFinal = param is View view ? view == View.FinalResult : IsFinished;
        body.Clear();
        float top = CardTop + (isFinal ? FinalDrop : 0), tableTop = top + (isFinal ? FinalTableTop : TableTop);
        float height = look.EmblemHeight * (isFinal ? FinalEmblemScale : 1);
        Celebration.Rays(body, 320, 150, isFinal ? 1024 : 768);
        celebration = new(body, 320, 150, 1024);
        celebration.Show(false);
        body.Picture(look.Emblem, 0, 0, 0, 0).Stand(top - 5, height);
        body.Card(top, CardHeight, look.Title, width: CardWidth, tone: look.Tone);
        body.CloseButton(top, _ => Answer(), CardWidth);
        AddButtons(body, top);
        timer = body.Countdown(241, top + 69, 158);
        timer.CountDown(isFinal ? default : ServerTimeManager.Now + RemainTime, finishText: FinishText);
        cheer = body.Text("", 60, top + 108, 520, 50, 34, Tone.Gold);
        cheer.Color = Tone.Gold.Base;
        text = isFinal ? body.Text("", 60, top + 154, 520, 38, 22) : body.Text(Invitation, 60, top + 110, 520, 36, 20);
        if (!isFinal) text.Color = Tone.SecondText;
        table = new(body, 48, tableTop, 544, top + TableEnd - tableTop);
        state = body.ListState(48, tableTop, 544, top + TableEnd - tableTop, Tone.Paper);
        state.Loading();
    }

    public override void OnDidEnter(object? param) => Run(Leaving).Forget();

    public override void OnWillLeave()
    {
        base.OnWillLeave();
        timer.StopTimer();
    }

    async Task Run(CancellationToken leaving)
    {
        if (!GlobalNetworkChecker.IsReachable)
        {
            await GiveUp(ConnectedFailPopup.Open(), leaving);
            return;
        }
        // The player needs a name to join the league, but isn't asked for it if the services can't store it. Without a name, the player
        // still gets a reward already won.
        bool isNamed = KaironHelper.IsInitFinished && !KaironHelper.IsReady || await UserNickNameManager.AskForName();
        leaving.ThrowIfCancellationRequested();
        if (!isNamed && !IsFinished)
        {
            ClosePopup();
            return;
        }
        var loading = Load();
        await Task.WhenAny(loading);
        leaving.ThrowIfCancellationRequested();
        if (!loading.IsCompletedSuccessfully || !loading.Result)
        {
            if (IsClosed && !IsFinished)
            {
                timer.StopTimer();
                timer.SetTimerText(FinishText);
                state.Empty(FinishText, "ic_clock");
                return;
            }
            await GiveUp(ErrorPopup.Open(ErrorType.Server), leaving);
            return;
        }
        if (isFinal != IsFinished) Fill(null); // the league has ended meanwhile, or the player is in the next one
        await Show(leaving);
    }

    async Task GiveUp(Task notice, CancellationToken leaving)
    {
        state.Hide();
        await notice;
        if (!leaving.IsCancellationRequested) ClosePopup();
    }

    async Task Show(CancellationToken leaving)
    {
        var places = GetPlaces();
        int rank = places.TakeWhile(place => !place.IsMine).Count() + 1;
        state.Hide();
        table.Show(look, places, isFinal);
        OnShown(rank);
        if (!isFinal)
        {
            await After.Until(() => IsFinished, leaving); // the league may end while the player looks at the table
            Fill(null);
            await Run(leaving);
            return;
        }
        if (await ClaimPrize(rank, places[rank - 1]) is not { } result)
        {
            // Who has to choose between two saves is asked as soon as this popup is closed.
            await GiveUp(MirraneHelper.IsChoiceDue ? Task.CompletedTask : ErrorPopup.Open(ErrorType.Server), leaving);
            return;
        }
        leaving.ThrowIfCancellationRequested();
        cheer.Say(result.Cheer);
        text.Say(result.Text);
        celebration.Show(result.IsWon);
        if (result.IsWon)
            using (ScreenMultiLock.Lock()) await After.Seconds(1, leaving);
        await result.Show();
    }
}
