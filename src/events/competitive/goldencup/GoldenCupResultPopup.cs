/*
 * Shows how a golden cup round ended, as a variant of the level end popup. The constructor builds
 * the parts once, and SetPopup then sizes and fills them for a clear or a fail. After a clear the
 * row starts with the player's previous place, so that AnimateRanksAsync can climb from there to
 * the current one.
 */
namespace Zephra;

/// <summary>The result of a round: the trophy that it has won, and how the player climbs at their table.</summary>
public sealed class GoldenCupResultPopup : LevelEndPopup
{
    const float ClearHeight = 568, FailHeight = 528, WellTop = 484, ClearWell = 140, FailWell = 100, RowsRoom = 100;

    readonly Label phrasesText, goTrophyTitle, goTrophyCount, textRank;
    readonly SceneObject goTrophyArea;
    readonly Picture trophy;

    public GoldenCupResultPopup() : base(isShort: true)
    {
        Body.SetRibbon(LevelInfo, Tone.Gold);
        phrasesText = Body.Text("", 84, 404, 472, 76, 56);
        goTrophyArea = Body.Panel("ui_well", 96, WellTop, 448, ClearWell);
        trophy = goTrophyArea.Picture("img_trophy_s", 0, 0, 0, 0);
        goTrophyTitle = goTrophyArea.Text("Trophies", 16, 46, 136, 46, 23);
        goTrophyTitle.Color = Tone.SecondText;
        goTrophyCount = goTrophyArea.Text("", 300, 34, 132, 70, 50, Tone.Gold);
        goTrophyCount.Color = Tone.Gold.Base;
        textRank = AddRow(nameof(IconGoldenCup), "icon_goldencup", isShort: true).Text;
        Row.SiblingIndex = 1;
        BtnPlay.Owner.Get<Picture>()!.Name = "btn_play_gold";
        BtnPlay.Caption.Style = Tone.Gold.Letters(BtnPlay.Caption.Style.Size);
    }

    SceneObject Row => textRank.Owner.Parent!;

    public static Task<string?> Open(LevelEnd level) => Open<GoldenCupResultPopup>(level);

    protected override void SetPopup()
    {
        base.SetPopup();
        bool isClear = Level.IsClear;
        Row.Active = GoldenCupManager.IsParticipant; // before the first trophy there's no table
        // A clear gives a height of 568, a well of 140 and a trophy of 136; a fail gives 528, 100
        // and 96. Height and well both differ by 40, so the space below the well stays the same.
        float well = isClear ? ClearWell : FailWell, height = isClear ? ClearHeight : FailHeight, size = well - 4;
        // With neither the base's rows nor this one, their room is cut: a clear shrinks from 568
        // to 468.
        if (!HasRows && !Row.Active) height -= RowsRoom;
        LevelInfo.Say(new("ROUND - {0}", Level.Number));
        SayHowItWent(phrasesText, isClear, 56);
        BtnPlay.Caption.Say(isClear ? "CONTINUE" : "RETRY");
        Body.Put(goTrophyArea, 96, WellTop, 448, well);
        trophy.Name = isClear ? "img_trophy_s" : "img_trophy_broken_s";
        goTrophyArea.Put(trophy.Owner, 224 - size / 2, 0, size, size);
        goTrophyTitle.Owner.Active = goTrophyCount.Owner.Active = isClear;
        goTrophyCount.SetNumber(GoldenCupManager.GetCurrentRoundIndex()); // a clear after the season's end wins no trophy
        Show(isClear ? GoldenCupManager.MyPrevRank : GoldenCupManager.MyRank);
        Arrange(height, WellTop + well + 16, CardTop + height - 160);
    }

    /// <summary>
    /// A rank of 0 or less counts as no place and leaves the label empty.
    /// </summary>
    void Show(int rank) => textRank.Text = rank > 0 ? $"#{rank}" : "";

    protected override async Task AnimateRanksAsync()
    {
        await base.AnimateRanksAsync();
        // Once the cup is finished there's no climb, and the row keeps the place that SetPopup
        // gave it.
        if (GoldenCupManager.IsFinished) return;
        await After.Seconds(0.1, Leaving);
        await RankRow.Climb(Row, GoldenCupManager.MyPrevRank, GoldenCupManager.MyRank, Show, Leaving);
        await After.Seconds(0.1, Leaving);
    }

    protected override Task ShowNewsAsync() => ShowStarLeagueAlarmPopupAsync();

    protected override void Press(string button)
    {
        // The constructor gave the row this name in AddRow; other buttons are left to the base
        // popup.
        if (button == nameof(IconGoldenCup)) GoldenCupPopup.Open().Forget();
        else base.Press(button);
    }
}
