using SkiaSharp;

namespace Zephra;

/// <summary>The result of a round in the endless mode: a new record, or how near the player has come to the old one.</summary>
public sealed class ClassicModeResultPopup : BasePopupHandler<string>
{
    const float CardTop = 338, CardWidth = 508, WinHeight = 611, FailHeight = 553, ContentWidth = 448;

    /// <summary>From this share of the record on, the popup says "SO CLOSE!".</summary>
    const float PhrasePercent = 0.7f;

    /// <summary>The position of the record on the bar, as a share of the bar's width. The rest of the bar is behind the trophy.</summary>
    const float TrophyRate = 0.94f;

    /// <summary>The time for which the popup still ignores taps after the score has counted up.</summary>
    const float RestSeconds = 1;

    const float CountSeconds = 0.4f;

    readonly SceneObject body, win, fail, btnPlay;
    readonly Celebration celebration;
    readonly Label title, phraseText, recordText, thisScoreText, bestScoreText;
    readonly Bar progress;
    bool isNewRecord;

    public ClassicModeResultPopup()
    {
        body = Look.Popup(this);
        celebration = new Celebration(body, 320, 210, 1178).Sparks((150, 176, 29), (486, 206, 26), (448, 84, 22), (196, 78, 19));
        title = body.Card(CardTop, FailHeight, "CLASSIC MODE", 37, CardWidth);
        body.CloseButton(CardTop, _ => Answer(WayOn.Close), CardWidth);
        phraseText = body.Text("", 96, 408, ContentWidth, 76, 52);
        btnPlay = body.MainButton("btnPlay", "PLAY AGAIN", 0, _ => Answer(WayOn.Next)).Owner;

        win = body.Put(new("win"), 0, 0, Canvas.Width, Canvas.Height);
        win.Picture("img_trophy_big", 195, 60, 250, 269);
        var board = win.Panel("img_board_yellow", 96, 492, ContentWidth, 270);
        var light = board.Put(new("light") { new Clip(18) }, 6, 6, 436, 252);
        light.Picture("fx_rays", -64, -142, 563, 563).Color = SKColors.White.WithAlpha(190);
        board.Text("Best score", 0, 20, ContentWidth, 40, 25).Color = Tone.Gold.Deep;
        recordText = board.Text("", 0, 66, ContentWidth, 170, 138, Tone.Gold);
        recordText.Color = Tone.Gold.Base;

        fail = body.Put(new("fail"), 0, 0, Canvas.Width, Canvas.Height);
        MissedTrophy();
        var well = fail.Panel("ui_well", 96, 486, ContentWidth, 218);
        well.Text("This time", 28, 14, 200, 36, 22, align: 0).Color = Tone.SecondText;
        well.Text("Best", 220, 14, 200, 36, 22, align: 1).Color = Tone.SecondText;
        thisScoreText = well.Text("", 26, 44, 230, 84, 68, align: 0);
        bestScoreText = well.Text("", 230, 62, 191, 60, 44, align: 1);
        bestScoreText.Color = Tone.Gold.Deep;
        progress = well.Bar(24, 144, 386, 44);
        well.Picture("img_trophy_s", 364, 122, 80, 80);
    }

    /// <summary>Draws the trophy that the player has missed, and a shot that is aimed at it.</summary>
    void MissedTrophy()
    {
        fail.Picture("fx_glow", 276, -14, 333, 333).Color = SKColors.White.WithAlpha(71);
        fail.Picture("img_cloud", 336, 191, 220, 110);
        fail.Picture("img_trophy_s", 374, 88, 136, 136);
        for (int i = 0; i < 9; i++)
            fail.Picture("obj_guide", 205 + 19.5f * i, 223 - 7.6f * i, 18, 18).Color = SKColors.White.WithAlpha((byte)(255 - 15 * i));
        fail.Picture("obj_shooter", 108, 198, 108, 108).Owner.Rotation = -66;
    }

    public sealed record ClassicModeResultPopupParam(bool isNewRecord, int score);

    public static Task<string?> Open(bool isNewRecord, int score) =>
        Open<ClassicModeResultPopup>(new ClassicModeResultPopupParam(isNewRecord, score));

    protected override string EnterSound => isNewRecord ? "clear" : "fail";
    protected override string? LeaveSound => null;

    public override void OnEscape()
    {
        if (CanPress) ClosePopup(WayOn.Close);
    }

    protected override void Fill(object? param)
    {
        (isNewRecord, int score) = Needed<ClassicModeResultPopupParam>(param);
        win.Active = isNewRecord;
        fail.Active = !isNewRecord;
        celebration.Show(isNewRecord);
        body.SetRibbon(title, isNewRecord ? Tone.Gold : Tone.Azure);
        float height = isNewRecord ? WinHeight : FailHeight;
        body.ResizeCard(CardTop, height, CardWidth);
        body.Put(btnPlay, 146, CardTop + height - 164, 348, 120);

        int best = ClassicMode.Instance.BestScore;
        var (tone, color) = isNewRecord ? (Tone.Gold, Tone.Gold.Base) : (Tone.Dusk, Tone.Dusk.Light);
        phraseText.Style = tone.Letters(52) with { Color = color };
        phraseText.Say(isNewRecord ? "NEW RECORD!" : score >= PhrasePercent * best ? "SO CLOSE!" : "GOOD JOB!");
        bestScoreText.SetNumber(best);
        Tween.Count(0, score, CountSeconds, now =>
        {
            (isNewRecord ? recordText : thisScoreText).SetNumber(now);
            progress.Rate = TrophyRate * now / Math.Max(1, best);
        }).On(this);
        Rest().Forget();
    }

    /// <summary>Ignores taps for a moment: a tap that was still meant for the board would begin the next round.</summary>
    async Task Rest()
    {
        using var rest = ScreenMultiLock.Lock();
        phraseText.Owner.Scale = default;
        await After.Seconds(CountSeconds, Leaving);
        _ = phraseText.Owner.ScaleTo(1, 0.25f).Ease(Ease.OutBack);
        await After.Until(() => !PopupManager.IsChanging, Leaving);
        await After.Seconds(RestSeconds, Leaving);
    }
}
