using SkiaSharp;

namespace Zephra;

/// <summary>
/// The race track. The rockets fly from the positions that the player has seen last to the current ones. If the race is over, the popup
/// closes by itself, and the race is its answer.
/// </summary>
public sealed class TolvarRaceProgressPopup : RacePopup<TolvarRaceData>
{
    const float CardTop = 118, CardHeight = 920, CardWidth = 580, TrackX = 60, TrackY = 298;

    /// <summary>How long the final places are shown before the popup closes.</summary>
    const double EndSeconds = 2;

    /// <summary>How long the bubble with the reward of a place is shown.</summary>
    const double PrizeSeconds = 2;

    /// <summary>The width of an item in the bubble with a reward, in canvas units.</summary>
    const float PrizeWidth = 62;

    /// <summary>The height of the bubble with a reward, in canvas units.</summary>
    const float PrizeHeight = 92;

    /// <summary>The margin on both sides of the items in the bubble, in canvas units.</summary>
    const float PrizeMargin = 12;

    static readonly (float X, float Y, float Side)[] sparks =
        [(82, 72, 16), (204, 124, 13), (322, 52, 16), (446, 112, 13), (481, 89, 14), (144, 314, 11), (394, 294, 13),
            (488, 394, 11), (55, 425, 10)];

    readonly SceneObject body, racers;
    readonly Timer countdown;
    readonly Label description;
    SceneObject? prize;
    bool willBeClosed;

    public TolvarRaceProgressPopup()
    {
        body = Look.Popup(this, _ => OnClickQuit());
        body.Put(new("courts") { new RaceCourts() }, TrackX, TrackY, RaceTrack.Width, RaceTrack.Height);
        body.Card(CardTop, CardHeight, "SPACE RACE", width: CardWidth);
        body.CloseButton(CardTop, _ => OnClickQuit(), CardWidth);
        countdown = body.Countdown(240, 187);
        description = body.Text("", 70, 229, 500, 60, 21);
        var track = body.Put(new("track") { new RaceTrack() }, TrackX, TrackY, RaceTrack.Width, RaceTrack.Height);
        foreach (var (x, y, side) in sparks) track.Picture("fx_spark", x, y, side, side).Color = SKColors.White.WithAlpha(153);
        racers = track.Put(new("racers"), 0, 0, RaceTrack.Width, RaceTrack.Height);
    }

    public static Task<TolvarRaceData?> Open(TolvarRaceData data) => Open<TolvarRaceProgressPopup>(data);

    protected override void Fill(object? param)
    {
        var data = Told(param is TolvarRaceData { RankingDocument: not null, State: not LeaderBoardState.NotJoined } told ? told : null);
        var (season, race) = data;
        int goal = data.Goal;
        description.Say(new("Beat {0} levels faster than others\nand get amazing rewards!", goal));
        CountDown(countdown, race.IsOver ? default : season?.endTime ?? default);
        bool isHopping = race.Items.Any(HasNewMedal);
        var lanes = race.Lanes.Take(RaceTrack.Lanes).Select((item, i) => new RaceLane(racers, i, item, goal, isHopping,
            medal => ShowPrize(medal, season?.GetReward(item.Rank)).Forget())).ToArray();
        if (race.IsOver) ShowEndingAsync(data, lanes).Forget();
    }

    static bool HasNewMedal(TolvarRaceItemData item) =>
        RaceMemory.GetRank(item.LaneNumber) is > 0 and var last && last != item.Rank && Math.Min(last, item.Rank) <= Medal.Count;

    void OnClickQuit()
    {
        if (!willBeClosed) Answer();
    }

    async Task ShowEndingAsync(TolvarRaceData data, RaceLane[] lanes)
    {
        willBeClosed = true;
        foreach (var lane in lanes) await lane.Flight;
        await After.Seconds(EndSeconds, Leaving);
        ClosePopup(data);
    }

    /// <summary>Shows the reward of a place for a moment. Only one is shown at a time.</summary>
    async Task ShowPrize(SceneObject medal, IReadOnlyDictionary<string, int>? goods)
    {
        TolvarRaceHelper.PlayButtonSound();
        prize?.Destroy();
        if (goods is not { Count: > 0 }) return;
        float middle = TrackX + medal.Parent!.Offset.X, width = goods.Count * PrizeWidth + 2 * PrizeMargin;
        float x = Math.Clamp(middle - width / 2, TrackX, TrackX + RaceTrack.Width - width);
        var bubble = prize = body.Bubble(x, TrackY + 106, width, PrizeHeight, middle, TrackY + 90);
        foreach (var (i, (id, count)) in goods.Index())
        {
            float left = PrizeMargin + i * PrizeWidth;
            if (TolvarRaceHelper.GetRewardSprite(id) is { } sprite) bubble.Picture(sprite, left + 6, 8, 50, id == "coin" ? 42 : 50);
            bubble.Text("", left, 53, PrizeWidth, 28, 19).SetNumber(count);
        }
        await After.Seconds(PrizeSeconds, Leaving);
        bubble.Destroy();
    }
}
