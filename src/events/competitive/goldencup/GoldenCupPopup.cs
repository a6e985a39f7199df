using QarthModule.ChampionsLeague;

namespace Zephra;

/// <summary>The player's table in the golden cup. After the season's end the popup claims the reward.</summary>
public sealed class GoldenCupPopup() : LeaguePopup(LeagueLook.Cup)
{
    const string Nameless = "unknown";

    /// <summary>How far the services' clock may be behind. For this long after the season's end they may still refuse the reward.</summary>
    const double ClockToleranceSeconds = 3;

    public static Task Open() => Open<GoldenCupPopup>();

    protected override bool IsFinished => GoldenCupManager.IsFinished;
    protected override TimeSpan RemainTime => GoldenCupManager.GetRemainTime();
    protected override string Invitation => "Collect trophies and get awesome rewards!";
    protected override string FinishText => "FINISHED!";

    protected override void AddButtons(SceneObject body, float cardTop)
    {
        body.HelpButton(cardTop, _ => Press(GoldenCupHelpPopup.Open), CardWidth);
        if (CheatManager.IsCheat && LoadingHandler.UseTestDB != 0)
            body.Button("btnDummy", "", 40, cardTop + 790, 180, 60, 20, Tone.Dusk, _ => Press(AddDummy)).Caption.Text = "+ dummy";
    }

    async Task AddDummy()
    {
        MessageBoxAnim.Show(await ChampionsLeagueManager.AddDummy() ? "Dummy user join!!" : "No dummy");
        Fill(null);
        OnDidEnter(null);
    }

    /// <summary>Loads the table and the names. Once the season is over, the player gets the reward even without the names.</summary>
    protected override async Task<bool> Load()
    {
        if (!await GoldenCupManager.SyncWithServer()) return false;
        var names = GoldenCupManager.RefreshUsers();
        if (!IsFinished) return await names;
        await names.InTime(Server.SlowAnswerSeconds);
        return true;
    }

    protected override IReadOnlyList<LeaguePlace> GetPlaces() => [.. GoldenCupManager.LeagueUserInfos!.Select((user, i) =>
    {
        bool isMine = user.UserId == GoldenCupManager.MyId;
        string name = isMine ? UserNickNameManager.GetExistingName() : GoldenCupManager.Names.GetValueOrDefault(user.UserId, Nameless);
        (string, int)? prize = i < GoldenCupManager.RewardList.Count && GoldenCupManager.RewardList[i] is var (id, count)
            ? (id, count) : null;
        return new LeaguePlace(name, user.TrophyCount, prize, isMine);
    })];

    protected override void OnShown(int rank) => GoldenCupManager.SendOpenGoldenCupLog();

    protected override async Task<Result?> ClaimPrize(int rank, LeaguePlace mine)
    {
        GoldenCupManager.SendCustomLog("Goldencup_fin");
        using (ScreenMultiLock.Lock(true))
            while (!await GoldenCupManager.RequestGetReward())
            {
                if (MirraneHelper.IsChoiceDue || RemainTime.TotalSeconds < -ClockToleranceSeconds) return null;
                await After.Seconds(1);
            }
        // Without a prize, the player needn't wait: at most an earlier reward is still to come.
        return mine.Prize != null ? new("CONGRATULATIONS!", TellPlace(rank), true, FetchPrize)
            : new("Cheer up!", "You can do better next time!", false, GoldenCupManager.FetchPrize);
    }

    /// <summary>
    /// Fetches the reward that the player has just claimed. The player waits for it here: otherwise it could open over whatever they did by
    /// then. If it can't be fetched now, they're told that it comes later.
    /// </summary>
    static async Task FetchPrize()
    {
        using (ScreenLock.Lock(true)) await GoldenCupManager.FetchPrize();
        if (GoldenCupManager.IsPrizeWaiting) MessageBoxAnim.Show("Your reward is on its way!");
    }
}
