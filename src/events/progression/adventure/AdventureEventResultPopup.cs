namespace Zephra;

/// <summary>
/// The result of a level in the weekend adventure. The fox cub walks on towards the chest, or back to the stage's beginning.
/// </summary>
public sealed class AdventureEventResultPopup : EventEndPopup
{
    /// <summary>The cub's speed: the share of the whole way that it walks in a second.</summary>
    const float Speed = 0.7f;

    /// <summary>The bar's place on its panel, in canvas units.</summary>
    const float BarLeft = 26, BarWidth = 360, BarTop = 131;

    /// <summary>How far the cub walks behind the bar's end, in canvas units.</summary>
    const float CubLag = 34;

    /// <summary>Where the cub begins, and where it stops before the chest, in canvas units.</summary>
    const float FirstCub = 48, LastCub = 298;

    const float CubScale = 0.78f;

    readonly Bar imageProgress;
    readonly SceneObject marks, cubPlace;
    readonly CharacterObject cub;
    readonly List<SceneObject> walls = [];

    public AdventureEventResultPopup()
        : base(() => EventManager.GetEventType() == EVENT_TYPE.CHRISTMAS ? EVENT_TYPE.CHRISTMAS : EVENT_TYPE.NONE)
    {
        imageProgress = Progress.Bar(BarLeft - 6, BarTop, BarWidth + 12, 42, "ui_bar_fill_aqua");
        marks = Progress.Put(new("marks"), 0, 0, 448, 206);
        Progress.Picture("img_adventure_chest_bottom", 334, 76, 104, 57);
        Progress.Picture("img_adventure_chest_top", 334, 51, 104, 47);
        cubPlace = Progress.Put(new("cub"), 0, BarTop - 44, 0, 0);
        cubPlace.Scale = new(CubScale);
        cub = new(cubPlace, restingSprite: "cha_side");
    }

    /// <summary>Opens the popup. The level's result has to be recorded before.</summary>
    public static Task<string?> Open(bool isClear, int starCount) => Open<AdventureEventResultPopup>((isClear, starCount));

    protected override void Fill(object? param)
    {
        var (isClear, starCount) = param is object[] and [bool isWon, int stars] ? (isWon, stars) : Needed<(bool, int)>(param);
        SetResult(isClear, starCount).Forget();
    }

    async Task SetResult(bool isClear, int starCount)
    {
        int before = CustomAdventureManager.PrevClearCount, now = CustomAdventureManager.ClearCount;
        Begin(before + 1, isClear);
        float levels = CustomAdventureManager.LevelCount;
        ShowWay((int)levels);
        Show(before / levels);
        cub.SetLocalPosition(new(CubAt(before / levels), 0));

        using var _ = ScreenMultiLock.Lock();
        await Celebrate(starCount);
        if (now != before)
        {
            float seconds = MathF.Abs(now - before) / levels / Speed;
            var way = Tween.Number(before / levels, now / levels, seconds, Show).Ease(Ease.Linear);
            await cub.Walk([new(Gait.Move, CubAt(now / levels), 0, seconds, IsLeft: !isClear)]);
            await way;
        }
        await After.Seconds(0.1, Leaving);
        BtnPlay.Owner.Active = true;
    }

    static float CubAt(float rate) => Math.Clamp(BarLeft + BarWidth * rate - CubLag, FirstCub, LastCub) / CubScale;

    /// <summary>Shows a number for each level, and a border with a wall between two levels.</summary>
    void ShowWay(int levels)
    {
        marks.Clear();
        walls.Clear();
        float interval = BarWidth / levels;
        for (int i = 0; i < levels; i++)
        {
            var number = marks.Text("", BarLeft + i * interval, 172, interval, 30, 20);
            number.Text = $"{i + 1}";
            number.Color = Tone.SecondText;
            if (i == 0) continue;
            var border = new PlaneMeshObject(Tone.Ink.Deep.WithAlpha(128));
            marks.Put(new("border") { border }, BarLeft + i * interval - 1.5f, BarTop + 6, 3, 30);
            walls.Add(marks.Picture("img_adventure_wall", BarLeft + i * interval - 19, 60, 38, 73).Owner);
        }
    }

    /// <summary>Fills the bar up to this share. The walls that it has passed disappear.</summary>
    void Show(float rate)
    {
        imageProgress.Rate = rate;
        for (int i = 0; i < walls.Count; i++) walls[i].Active = rate < (i + 1f) / (walls.Count + 1);
    }

    /// <summary>Leads back to the adventure, whichever button was pressed.</summary>
    protected override void ClosePopup(string? answer = null) => base.ClosePopup(WayOn.Adventure);
}
