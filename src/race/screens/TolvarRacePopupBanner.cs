using SkiaSharp;

namespace Zephra;

/// <summary>
/// A banner for other screens that shows the state of the race: an invitation, the racers with the finishing line between them, or the
/// reward that is waiting. It loads its data itself.
/// </summary>
public sealed class TolvarRacePopupBanner : Component
{
    public const float Width = 612, Height = 112;

    /// <summary>The distance between two racers, in canvas units.</summary>
    const float Gap = 112;

    /// <summary>The x coordinate of the leader's centre, in canvas units.</summary>
    const float Leader = 511;

    /// <summary>The distance from the leader to the finishing line if nobody has finished yet, in canvas units.</summary>
    const float LineLead = 56;

    /// <summary>The time until the finishing line moves past the racers who have finished since the player last looked.</summary>
    const float LinePauseSeconds = 0.5f;

    /// <summary>How long the finishing line moves.</summary>
    const float LineSeconds = 1;

    /// <summary>How long new content takes to appear.</summary>
    const float PopSeconds = 0.1f;

    /// <summary>How long the final standings are shown before the reward.</summary>
    const double StandingSeconds = 3;

    static readonly SKColor darkRed = new(0xFF720808);

    CancellationTokenSource showing = new();
    bool isJoining;

    public TolvarRacePopupBanner(SceneObject on, float x, float y) => on.Put(new("race") { this }, x, y, Width, Height);

    protected override void OnEnabled()
    {
        isJoining = false;
        Owner.Clear();
        TolvarRaceHelper.OnTolvarRaceDataCalled += SetData;
        TolvarRaceHelper.GetTolvarRaceDataAsync().Forget();
    }

    protected override void OnDisabled()
    {
        showing.Cancel();
        TolvarRaceHelper.OnTolvarRaceDataCalled -= SetData;
    }

    void SetData(TolvarRaceData data)
    {
        if (isJoining) return;
        showing.Cancel();
        showing = new();
        if (!GlobalNetworkChecker.IsReachable) Owner.Clear();
        else if (data.State == LeaderBoardState.Progressing) ShowProgress(data);
        else if (data.HasReward) ShowProgressAndFinishAsync(data, showing.Token).Forget();
        else if (data is { State: LeaderBoardState.NotJoined, IsJoinAble: true }) ShowStart();
        else Owner.Clear();
    }

    void Begin()
    {
        Owner.Clear();
        Owner.Picture("bg_race_strip", 0, 0, Width, Height);
        Owner.Scale = new(0.9f);
        Owner.ScaleTo(1, PopSeconds);
    }

    // ---- Before the race ----

    void ShowStart()
    {
        TolvarRaceHelper.SkipInvitation();
        Begin();
        Owner.Picture("img_racer_3", 25, 26, 50, 73).Owner.Rotation = -20;
        Owner.Picture("img_racer_1", 63, 0, 62, 89).Owner.Rotation = -20;
        Owner.Text("SPACE RACE\nawaits you!", 140, 18, 296, 72, 25, Tone.Ink);
        var start = Owner.Button("btnRace", "START", 444, 16, 146, 74, 27, Tone.Azure, button =>
        {
            TolvarRaceHelper.PlayButtonSound();
            OnClickStartAsync(button).Forget();
        });
        Withdraw(start.Owner).Forget();
    }

    /// <summary>
    /// Removes the invitation when it's too late to join. If the player has pressed START before, it stays until the service has answered.
    /// </summary>
    async Task Withdraw(SceneObject start)
    {
        await After.Until(() => TolvarRaceHelper.Data?.IsJoinAble != true, showing.Token);
        if (start.IsLive) Owner.Clear();
    }

    async Task OnClickStartAsync(SceneObject button)
    {
        isJoining = true;
        button.Active = false;
        Owner.Pinwheel(481, 18, 72);
        var joined = await TolvarRaceEnterPopup.AskForNameOnce() ? await TolvarRaceEnterPopup.JoinAsync(showing.Token) : null;
        isJoining = false;
        if (joined == null) ShowStart();
        else
        {
            ShowProgress(joined);
            await TolvarRaceHelper.ShowAsync(joined);
        }
    }

    // ---- During the race ----

    void ShowProgress(TolvarRaceData data)
    {
        Begin();
        var items = data.LeaderboardData.Items;
        foreach (var (i, item) in data.LeaderboardData.Lanes.Index()) ShowRacer(item, i + 1, data.Goal);
        int landed = items.Count(item => item.Score >= data.Goal);
        var line = Owner.Picture("img_race_goal", LineX(RaceMemory.GoalInUserCount) - 11, 6, 22, 92).Owner;
        line.OffsetXTo(LineX(landed), LineSeconds).Ease(Ease.OutQuad).After(LinePauseSeconds);
        RaceMemory.GoalInUserCount = landed;

        static float LineX(int landed) => Leader + LineLead - Gap * landed;
    }

    void ShowRacer(TolvarRaceItemData item, int rocket, int goal)
    {
        float middle = Leader - Gap * (item.Rank - 1);
        var (board, color) = item.IsMe ? ("img_board_yellow", darkRed) : ("img_board_blue", Tone.OnBlue);
        Owner.Picture($"img_racer_{rocket}", middle - 5, 0, 40, 58).Owner.Rotation = -90;
        var plate = Owner.Picture(board, middle - 46, 48, 92, 54).Owner;
        plate.PlayerText(item.Name, 5, 5, 82, 24, 17, align: 0.5f).Color = color;
        plate.PlayerText($"{Math.Min(item.Score, goal)}/{goal}", 5, 25, 82, 24, 17, align: 0.5f).Color = color;
        if (item.Rank <= Medal.Count) Owner.Picture($"space_race_img_medal_{item.Rank}", middle - 47, 14, 32, 34);
        else Owner.Picture(board, middle - 46, 17, 30, 30).Owner.PlayerText($"{item.Rank}", 2, 0, 26, 27, 18, align: 0.5f).Color = color;
    }

    // ---- After the race ----

    async Task ShowProgressAndFinishAsync(TolvarRaceData data, CancellationToken cancel)
    {
        if (!RaceMemory.DidShowFinish)
        {
            ShowProgress(data);
            await After.Seconds(StandingSeconds, cancel);
            RaceMemory.DidShowFinish = true;
        }
        ShowFinish(data);
    }

    void ShowFinish(TolvarRaceData data)
    {
        int rank = data.LeaderboardData.Mine!.Rank;
        Begin();
        Owner.Picture("fx_glow", 1, -29, 154, 154).Color = SKColors.White.WithAlpha(128);
        foreach (string part in (string[])["bottom", "top"])
            Owner.Picture($"chest_{part}_spacerace{Math.Min(rank, Medal.Count)}", 22, -9, 113, 113);
        Owner.Text("", 140, 20, 296, 66, 25, Tone.Ink).Say(new("You finished {0}!", TolvarRaceHelper.RankToString(rank)));
        Owner.Button("btnRace", "CLAIM", 444, 16, 146, 74, 27, Tone.Leaf, _ =>
        {
            TolvarRaceHelper.PlayButtonSound();
            TolvarRaceHelper.ShowAsync(data).Forget();
        });
    }
}
