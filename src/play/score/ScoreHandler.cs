using System.Numerics;

namespace Zephra;

/// The score of the level with its bar and three stars; in the endless mode, the turns played and the most ever.
public sealed class ScoreHandler : Component, IFrame
{
    /// Where on the bar the stars are.
    const float FirstStar = 0.2f, SecondStar = 0.8f;

    /// Of the bar, in a second.
    const float BarSpeed = 1;

    /// The player is cheered when a volley has broken so many blocks.
    const int Good = 5, Great = 17;

    const float BarLength = 331, BarHeight = 28;

    readonly SceneObject goNormal, goClassic, progress;
    readonly Label score, classicCurrScoreText, classicBestScoreText;
    readonly SceneObject[] stars;
    int star1Score, star2Score, prevScore;
    float fill, prevFillAmount;
    SceneObject? cheer;

    public ScoreHandler(SceneObject hud)
    {
        hud.Add(this);
        goNormal = hud.Panel("ui_bar_track", 116, 61, 340, 38);
        goNormal.Name = "score";
        progress = goNormal.Picture("ui_bar_fill", 4.5f, 4, BarLength, BarHeight).Owner;
        score = goNormal.Text("", 88, 0, 120, 36, 22, Tone.Gold);
        stars = [Star(FirstStar), Star(SecondStar), Star(0.98f)];

        goClassic = hud.Panel("ui_bar_track", 116, 61, 340, 38);
        classicCurrScoreText = goClassic.Text("", 20, 0, 130, 36, 22, Tone.Gold);
        goClassic.Picture("ic_crown", 196, 4, 28, 28);
        classicBestScoreText = goClassic.Text("", 226, 0, 100, 36, 22, Tone.Gold);
    }

    SceneObject Star(float place)
    {
        const float size = 54;
        float x = goNormal.Width * place - size / 2, y = 18 - size / 2;
        goNormal.Picture("img_star_off", x, y, size, size);
        return goNormal.Picture("img_star_on", x, y, size, size).Owner;
    }

    static bool IsClassicMode => MainPage.gameMode == GAME_MODE.CLASSIC;

    /// Stars earned.
    public int starCount { get; private set; }
    public int Star3Score { get; private set; }
    public int CurrentScore { get; private set; }

    /// The endless mode's: turns played.
    public int classicCurrScore { get; private set; }

    /// Blocks broken in this volley.
    public int RemoveBlockCount { get; private set; }

    public void Init(int star1, int star2, int star3)
    {
        (star1Score, star2Score, Star3Score) = (star1, star2, star3);
        starCount = prevScore = CurrentScore = RemoveBlockCount = classicCurrScore = 0;
        goNormal.Active = !IsClassicMode;
        goClassic.Active = IsClassicMode;
        classicCurrScoreText.SetNumber(0);
        classicBestScoreText.SetNumber(ClassicMode.Instance.BestScore);
        score.SetNumber(0);
        prevFillAmount = 0;
        ShowFill(0);
        ShowStars(0);
    }

    // ---- Scoring ----

    /// For every block that breaks: the more the same volley has broken, the more it's worth.
    public void UpdateScore(Vector2 place, bool showScoreEffect)
    {
        if (IsClassicMode) return;
        int count = ++RemoveBlockCount;
        if (count is Good or Great) Cheer(count);
        int points = count * (count <= 5 ? 10 : count <= 10 ? 11 : count <= 15 ? 12 : 15);
        CurrentScore += points;
        score.SetNumber(CurrentScore);
        starCount = Math.Max(starCount, StarsFor(CurrentScore));
        if (showScoreEffect) Pool.GetItem<ScoreEffect>("ScoreEffect", GameManager.Instance.effectParent).Show(points, place, 0);
    }

    int StarsFor(int score) => score >= Star3Score ? 3 : score >= star2Score ? 2 : score >= star1Score ? 1 : 0;

    void Cheer(int count)
    {
        if (cheer is { IsLive: true }) return;
        var phrase = Pool.GetItem<PraisePhrase>("GoodText", GameManager.Instance.effectParent);
        phrase.Show(count);
        cheer = phrase.Owner;
    }

    /// How full the bar is to be.
    float Goal => CurrentScore <= star1Score ? FirstStar * CurrentScore / Math.Max(1, star1Score)
        : CurrentScore <= star2Score ? FirstStar + (SecondStar - FirstStar) * CurrentScore / star2Score
        : AfterSecondStar;

    float AfterSecondStar => SecondStar + (1 - SecondStar) * CurrentScore / Math.Max(1, Star3Score);

    public void OnFrame()
    {
        float goal = Math.Min(1, Goal);
        if (fill >= goal) return;
        ShowFill(Math.Min(goal, fill + BarSpeed * Clock.GameDelta));
        LightStars();
    }

    void ShowFill(float amount)
    {
        fill = amount;
        progress.Active = fill > 0;
        float width = Math.Max(BarHeight, BarLength * fill);
        progress.Size = new(width, BarHeight);
        progress.Offset = progress.Offset with { X = 4.5f + width / 2 };
    }

    void LightStars()
    {
        int reached = fill >= 1 ? 3 : fill >= SecondStar ? 2 : fill >= FirstStar ? 1 : 0;
        for (int i = 0; i < reached; i++)
        {
            if (stars[i].Active) continue;
            stars[i].Active = true;
            new Sequence().Append(stars[i].ScaleTo(1.5f, 0.1f)).Append(stars[i].ScaleTo(1, 0.1f)).Id(stars[i]);
        }
    }

    void ShowStars(int count)
    {
        for (int i = 0; i < stars.Length; i++)
        {
            Tween.Kill(stars[i]);
            stars[i].Scale = Vector2.One;
            stars[i].Active = i < count;
        }
    }

    /// The board was cleared at one blow: that earns two stars at least.
    public void SkipUpdateScore()
    {
        if (IsClassicMode) return;
        ShowFill(Math.Min(1, AfterSecondStar));
        starCount = Math.Max(starCount, fill >= 1 ? 3 : 2);
        LightStars();
    }

    /// The volley or the hammer is done; the next break is the first again.
    public void Reset() => RemoveBlockCount = 0;

    public void UpdateScoreAfterTurnEnd(int turnCount)
    {
        if (!IsClassicMode) return;
        classicCurrScore = turnCount;
        classicCurrScoreText.SetNumber(turnCount);
        if (ClassicMode.Instance.IsNewRecord) classicBestScoreText.SetNumber(turnCount);
    }

    // ---- Undo ----

    public void SetUndoData() => (prevScore, prevFillAmount) = (CurrentScore, fill);

    public void Undo()
    {
        if (IsClassicMode) return;
        CurrentScore = prevScore;
        score.SetNumber(CurrentScore);
        starCount = StarsFor(CurrentScore);
        ShowFill(prevFillAmount);
        ShowStars(starCount);
    }
}
