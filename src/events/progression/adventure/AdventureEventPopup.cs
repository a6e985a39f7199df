namespace Zephra;

public enum ADVENTUREEVENT_POPUP_TYPE { START, CLEAR_01, CLEAR_02, END }

/// What there is to say about the weekend adventure. Answers whether the player wants to play.
public sealed class AdventureEventPopup : BasePopupHandler<bool>
{
    /// What it says, and of which stages it shows the way and the prizes.
    sealed record Notice(string Title, string Picture, string Text, bool IsWon = false, params StageData[] Stages);

    /// From the card's upper edge to what stands on it, and below that to the card's end.
    const float PictureTop = 58, CountdownTop = 271, RowsTop = 386, AloneButtonTop = 388, Below = 172;

    const float RowHeight = 90, RowInterval = 98, WellSide = 60, WellInterval = 65;

    static readonly Notice[] notices =
    [
        new("WEEKEND ADVENTURE", "img_adventure_popup", "Clear a path in one go\nand open its chest!", Stages: [.. CustomAdventureManager.Stages]),
        new("FIRST CHEST WON!", "img_adventure_stage", "The second path is longer,\nand its chest holds twice as much!", true, CustomAdventureManager.Stages[1]),
        new("WELL DONE!", "img_adventure_clear", "Both chests are yours.\nSee you next weekend!", true),
        new("WEEKEND ADVENTURE", "img_adventure_end", "This adventure is over.\nA new one starts on Saturday!"),
    ];

    readonly SceneObject body;

    public AdventureEventPopup() => body = Look.Popup(this, _ => Answer());

    public static Task<bool> Open(ADVENTUREEVENT_POPUP_TYPE type) => Open<AdventureEventPopup>(popup => popup.SetPopup(notices[(int)type]));

    void SetPopup(Notice notice)
    {
        body.Clear();
        bool isGoingOn = notice.Stages.Length > 0;
        float button = isGoingOn ? RowsTop + notice.Stages.Length * RowInterval + 10 : AloneButtonTop;
        float top = MathF.Round(569 - (button + Below) / 2);
        if (notice.IsWon) new Celebration(body, 320, top + 150, 1075).Show(isWon: true);
        body.Card(top, button + Below, notice.Title, 35, tone: notice.IsWon ? Tone.Gold : Tone.Azure);
        body.CloseButton(top, _ => Answer());
        body.Picture(notice.Picture, 120, top + PictureTop, 400, 230);
        body.Text(notice.Text, 84, top + (isGoingOn ? 310 : 292), 472, 74, isGoingOn ? 22 : 24);
        if (isGoingOn) ShowTime(top);
        for (int i = 0; i < notice.Stages.Length; i++) ShowStage(notice.Stages[i], top + RowsTop + i * RowInterval);
        body.MainButton(isGoingOn ? "btnPlay" : "btnOk", isGoingOn ? "PLAY" : "OK", top + button, _ => Answer(isGoingOn));
    }

    void ShowTime(float top)
    {
        var countdown = body.Countdown(240, top + CountdownTop);
        countdown.Owner.Add(new Timer(countdown))
            .StartTimer(CustomAdventureManager.IsShow, CustomAdventureManager.GetRemainTime, null, "Finished!");
    }

    /// So many walls, and what is behind them.
    void ShowStage(StageData stage, float y)
    {
        var row = body.Panel("ui_row", 96, y, 448, RowHeight);
        row.Picture("img_adventure_wall", 11, 9, 33.5f, 63.7f);
        row.Text("", 50, 20, 44, 44, 26, align: 0).Text = $"×{stage.levelCount}";
        row.Picture("ic_next", 89, 31, 22, 22).Color = Tone.SecondText;
        for (int i = 0; i < stage.rewards.Length; i++)
        {
            var well = row.Panel("ui_well", 118 + i * WellInterval, 11, WellSide, WellSide);
            bool isCoins = stage.rewards[i].shopId == "coin";
            float side = isCoins ? 40 : 48;
            well.Picture(isCoins ? "icon_ruby" : stage.rewards[i].Picture, (WellSide - side) / 2 - 1, 2, side, side);
            well.Text("", 4, 34, WellSide - 8, 32, 19, Tone.Ink, align: 1).Text = $"{stage.rewards[i].count}";
        }
    }
}
