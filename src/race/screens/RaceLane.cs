using SkiaSharp;

namespace Zephra;

/// <summary>
/// A lane of the race: a rocket with the medal for its place above and its player's name below. A racer who finishes in one of the first
/// three places has a chest behind the finishing line.
/// </summary>
sealed class RaceLane
{
    const float RacerWidth = 69, RacerHeight = 105;

    /// <summary>The rocket's distance from the top of the track at the start, in canvas units.</summary>
    const float Start = 528;

    /// <summary>The rocket's distance from the top of the track when one level is missing, in canvas units.</summary>
    const float BeforeLine = 322;

    /// <summary>The rocket's distance from the top of the track when it has finished, in canvas units.</summary>
    const float BehindLine = 148;

    /// <summary>The time until the rocket starts.</summary>
    const float PauseSeconds = 0.7f;

    /// <summary>The time that the rocket flies for each canvas unit.</summary>
    const float SecondsForUnit = 0.01f;

    /// <summary>The shortest and the longest duration of a flight.</summary>
    const float MinFlightSeconds = 0.8f, MaxFlightSeconds = 2;

    /// <summary>How long the chest takes to appear.</summary>
    const float ChestSeconds = 0.5f;

    const float HopHeight = 40, HopPauseSeconds = 0.5f, HopSeconds = 0.5f;

    readonly SceneObject racer, place, chest;

    public RaceLane(SceneObject track, int index, TolvarRaceItemData item, int goal, bool isHopping,
        Action<SceneObject> medalTapped)
    {
        var lane = track.Put(new("lane"), index * RaceTrack.LaneWidth, 0, RaceTrack.LaneWidth, RaceTrack.Height);
        int lastScore = RaceMemory.GetScore(item.LaneNumber), lastRank = RaceMemory.GetRank(item.LaneNumber);
        place = lane.Put(new("btnMedal"), 15, 13, 75, 75);
        place.Add(new Button(medalTapped));
        chest = lane.Picture($"chest_spacerace{Math.Min(item.Rank, Medal.Count)}", 23, 83, 59, 53).Owner;
        racer = lane.Put(new("racer"), (RaceTrack.LaneWidth - RacerWidth) / 2, 0, RacerWidth, RacerHeight);
        racer.Picture($"img_racer_{index + 1}", 0, 0, RacerWidth, RacerHeight);
        var score = racer.Panel("ui_pill", 8, 100, 52, 32);
        score.Text("", 2, 0, 48, 31, 20, Tone.Ink).SetNumber(item.Score);
        score.Picture("img_next", 17, -12, 17, 20).Owner.Rotation = 90;
        score.Active = item.Score > 0;
        var plate = lane.Panel(item.IsMe ? "img_board_yellow" : "img_board_blue", 6, 644, 92, 44);
        var name = plate.PlayerText(item.Name, 5, 0, 82, 40, 17, align: 0.5f);
        name.Color = item.IsMe ? Tone.OnYellow : Tone.OnBlue;

        ShowPlace(isHopping ? lastRank : item.Rank, item.Score);
        if (isHopping) Hop(item);
        Flight = Fly(item, lastScore, goal);
        RaceMemory.SetLane(item.LaneNumber, item.Score, item.Rank);
    }

    /// <summary>Completes when the rocket has reached its position.</summary>
    public Task Flight { get; }

    void ShowPlace(int rank, int score)
    {
        place.Clear();
        string? medal = Medal.PictureOf(rank);
        if (medal != null && score > 0) place.Picture("fx_glow", -14, -10, 102, 102).Color = SKColors.White.WithAlpha(128);
        if (medal != null) place.Picture(medal, 0, 0, 75, 75);
        else if (rank > 0)
        {
            var number = place.Text("", 0, 12, 75, 56, 31);
            number.SetNumber(rank);
            number.Color = new(0xFFB7A9E8);
        }
        place.Get<Button>()!.Enabled = medal != null;
    }

    /// <summary>Lets the medal hop: up with the old place, down with the new one.</summary>
    void Hop(TolvarRaceItemData item)
    {
        float y = place.Offset.Y;
        new Sequence().Wait(HopPauseSeconds).Append(place.OffsetYTo(y + HopHeight, HopSeconds).Ease(Ease.OutQuad))
            .Do(() => ShowPlace(item.Rank, item.Score)).Append(place.OffsetYTo(y, HopSeconds).Ease(Ease.OutQuad)).On(place);
    }

    /// <summary>
    /// Lets the rocket fly from the last position that the player has seen to the current one. The player's own rocket starts in front of
    /// the finishing line, even if they have seen it finish before.
    /// </summary>
    Task Fly(TolvarRaceItemData item, int lastScore, int goal)
    {
        float from = HeightOf(item.IsMe ? Math.Min(lastScore, goal - 1) : lastScore, goal), to = HeightOf(item.Score, goal);
        bool hasMoved = lastScore != item.Score, hasChest = item.Score >= goal && item.Rank <= Medal.Count;
        chest.Active = hasChest;
        if (hasChest && hasMoved) chest.Scale = default;
        racer.Offset = racer.Offset with { Y = from };
        float seconds = Math.Clamp(Math.Abs(to - from) * SecondsForUnit, MinFlightSeconds, MaxFlightSeconds);
        return new Sequence().Wait(PauseSeconds).Do(() =>
        {
            if (hasMoved) TolvarRaceHelper.PlaySpacesShipMoveSound();
        }).Append(racer.OffsetYTo(to, seconds).Ease(Ease.InOutSine)).Do(() =>
        {
            if (hasChest && hasMoved) chest.ScaleTo(1, ChestSeconds).Ease(Ease.OutQuad);
        }).On(racer).Done();
    }

    static float HeightOf(int score, int goal) =>
        -RacerHeight / 2 - (score >= goal ? BehindLine : Start + (BeforeLine - Start) / (goal - 1) * score);
}
