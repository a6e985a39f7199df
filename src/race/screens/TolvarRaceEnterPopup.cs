namespace Zephra;

/// <summary>Invites the player to a race, or says that the season is over. The answer is the race that the player has joined.</summary>
public sealed class TolvarRaceEnterPopup : RacePopup<TolvarRaceData>
{
    const float CardTop = 300, CardHeight = 528, ClosedCardTop = 440, ClosedCardHeight = 340;

    const double JoinTimeoutSeconds = 10;

    static readonly (int Racer, float X, float Y, float Width, float Height, float Turn)[] fleet =
        [(5, 54, 154, 84, 121, 14), (4, 159, 97, 98, 141, 8), (3, 502, 154, 84, 121, -14), (2, 383, 97, 98, 141, -8),
            (1, 254, 46, 132, 191, 0)];

    static readonly (float X, float Y, float Size)[] sparks =
        [(150, 76, 29), (500, 66, 32), (250, 50, 19), (392, 46, 22), (40, 130, 19), (604, 122, 22)];

    static readonly (int Rank, float X, float Y, float Width, float Height)[] chests =
        [(2, 18, 25, 108, 94), (1, 157, 15, 130, 114), (3, 318, 25, 108, 94)];

    readonly SceneObject body;
    SceneObject start = null!, buffering = null!;
    bool connecting;

    public TolvarRaceEnterPopup() => body = Look.Popup(this, _ => Answer());

    /// <summary>Opens the popup. Returns null if the player doesn't join.</summary>
    public static Task<TolvarRaceData?> Open(TolvarRaceData data) => Open<TolvarRaceEnterPopup>(data);

    protected override void Fill(object? param)
    {
        var data = Told(param as TolvarRaceData);
        body.Clear();
        int rank = data.HasReward ? data.LeaderboardData.Mine!.Rank : 0;
        if (data.IsJoinAble) ShowOpen(data, rank <= Medal.Count ? rank : 0);
        else ShowClose();
    }

    void ShowOpen(TolvarRaceData data, int rank)
    {
        if (rank > 0) DrawMedal(rank);
        else DrawFleet();
        body.Card(CardTop, CardHeight, "SPACE RACE");
        body.CloseButton(CardTop, _ => Answer());
        CountDown(body.Countdown(241, 371, 158), data.RankingDocument!.lastTimeToJoin, () => ShowCloseAsync().Forget());
        body.Text("", 92, 412, 456, 72, 23).Say(
            rank > 0 ? new Phrase("Well done! You finished {0}!\nKeep playing to join another race!", TolvarRaceHelper.RankToString(rank))
            : data.State == LeaderBoardState.Finished ? "The race is over!\nKeep playing to join another race!"
            : new Phrase("Beat {0} levels faster than others\nand get amazing rewards!", data.Goal));
        var prizes = body.Panel("ui_well", 96, 494, 448, 150);
        foreach (var (place, x, y, width, height) in chests)
        {
            prizes.Picture($"chest_spacerace{place}", x, y, width, height);
            prizes.Picture($"space_race_img_medal_{place}", x + width * 0.75f, y + height * 0.66f, width * 0.37f, width * 0.385f);
        }
        start = body.MainButton("btnStart", "START", 668, _ => OnClickStartButton()).Owner;
        buffering = body.Pinwheel(270, 674, 100);
        ShowConnecting(false);
    }

    void DrawFleet()
    {
        Celebration.Rays(body, 320, 190, 1024);
        body.Picture("img_race_moon", 85, 180, 470, 147);
        foreach (var (racer, x, y, width, height, turn) in fleet)
            body.Picture($"img_racer_{racer}", x, y, width, height).Owner.Rotation = turn;
        body.Sparks(sparks);
    }

    void DrawMedal(int rank)
    {
        new Celebration(body, 320, 190, 1024).Show(true);
        body.Picture($"space_race_img_medal_{rank}", 162, 63, 192, 202);
        body.Picture("cha_clear", 320, 98, 168, 179);
    }

    void ShowClose()
    {
        body.Picture("img_race_rest", 96, 140, 448, 280);
        body.Put(new("sky"), 0, 60, 0, 0).Sparks(sparks);
        body.Card(ClosedCardTop, ClosedCardHeight, "SPACE RACE");
        body.CloseButton(ClosedCardTop, _ => Answer());
        body.Text("Space Race is over!\nSee you next season!", 76, 516, 488, 100, 27);
        body.MainButton("btnContinue", "CONTINUE", 620, _ => Answer());
    }

    /// <summary>Tells the player that the season is over. A player who is joining at that moment gets the service's answer first.</summary>
    async Task ShowCloseAsync()
    {
        await After.Until(() => !connecting, Leaving);
        body.Clear();
        ShowClose();
    }

    void ShowConnecting(bool isOn)
    {
        connecting = isOn;
        (start.Active, buffering.Active) = (!isOn, isOn);
    }

    void OnClickStartButton()
    {
        if (!CanPress || connecting) return;
        TolvarRaceHelper.PlayButtonSound();
        OnClickStartAsync().Forget();
    }

    async Task OnClickStartAsync()
    {
        ShowConnecting(true);
        if (await AskForNameOnce()) ClosePopup(await JoinAsync(Leaving));
        else ShowConnecting(false);
    }

    /// <summary>
    /// Joins a race. If that fails, the player is told so, and null is returned. If it takes too long, or if the popup is closed meanwhile,
    /// the player may be in a race all the same: the lobby's icon leads there.
    /// </summary>
    internal static async Task<TolvarRaceData?> JoinAsync(CancellationToken leaving)
    {
        leaving.ThrowIfCancellationRequested();
        if (!GlobalNetworkChecker.IsReachable)
        {
            MessageBoxAnim.Show(TolvarRaceHelper.NoNetwork);
            return null;
        }
        var result = TolvarRaceHelper.JoinAsync();
        bool isInTime = await result.InTime(JoinTimeoutSeconds);
        var joined = isInTime && await result is JoinResultType.Success or JoinResultType.AlreadyJoined
            && await TolvarRaceHelper.GetTolvarRaceDataAsync() is { State: not LeaderBoardState.NotJoined } race ? race : null;
        leaving.ThrowIfCancellationRequested();
        if (joined == null) MessageBoxAnim.Show(isInTime ? "Can not join the race.\nPlease try again later." : TolvarRaceHelper.Unstable);
        return joined;
    }

    /// <summary>Asks the player for a name before the first race. Returns false if they don't want to give one.</summary>
    internal static async Task<bool> AskForNameOnce()
    {
        if (!GlobalNetworkChecker.IsReachable || !TolvarRaceHelper.CanShowNameInputPopup()) return true;
        if (!await UserNickNameManager.AskForName(isOwnWanted: true)) return false;
        TolvarRaceHelper.SetShowNameInputPopup(true);
        return true;
    }
}
