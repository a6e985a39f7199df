using System.Numerics;

namespace Zephra;

/// <summary>The level's score with its bar and three stars. In the endless mode, the number of turns and the record.</summary>
public sealed class ScoreHandler : Component, IFrame
{
    /// <summary>The positions of the first two stars on the bar, from 0 to 1.</summary>
    const float FirstStar = 0.2f, SecondStar = 0.8f;

    /// <summary>The bar's length is rounded, so it may stop this much short of a star.</summary>
    const float Rounding = 0.001f;

    /// <summary>The share of the bar that fills in a second.</summary>
    const float BarSpeed = 1;

    /// <summary>The numbers of blocks broken in one volley for which the player is praised.</summary>
    const int Good = 5, Great = 17;

    const float BarLength = 340, BarHeight = 38, StarSize = 54;

    static readonly float[] starPlaces = [FirstStar, SecondStar, 1];

    readonly Bar progress;
    readonly ClassicPanel classic;
    readonly SceneObject[] stars;
    int star1Score, star2Score, prevScore;
    float prevFillAmount;
    SceneObject? cheer;

    public ScoreHandler(SceneObject hud)
    {
        hud.Add(this);
        progress = hud.Bar(116, 61, BarLength, BarHeight);
        progress.Label.Style = Tone.Gold.Letters(22) with { OutlineWidth = 0.11f };
        stars = [Star(FirstStar), Star(SecondStar), Star(0.98f)];

        classic = new(hud);
    }

    SceneObject Star(float place)
    {
        float x = BarLength * place - StarSize / 2, y = BarHeight / 2 - 1 - StarSize / 2;
        progress.Owner.Picture("img_star_off", x, y, StarSize, StarSize);
        return progress.Owner.Picture("img_star_on", x, y, StarSize, StarSize).Owner;
    }

    static bool IsClassicMode => GameMode.Current.IsEndless;

    /// <summary>The number of stars earned.</summary>
    public int starCount { get; private set; }
    public int Star3Score { get; private set; }
    public int CurrentScore { get; private set; }

    /// <summary>The number of turns played in the endless mode.</summary>
    public int classicCurrScore { get; private set; }

    /// <summary>The number of blocks broken in this volley.</summary>
    public int RemoveBlockCount { get; private set; }

    public void Init(int star1, int star2, int star3)
    {
        star1Score = star1;
        star2Score = star2;
        Star3Score = star3;
        starCount = prevScore = CurrentScore = RemoveBlockCount = classicCurrScore = 0;
        progress.Owner.Active = !IsClassicMode;
        classic.Owner.Active = IsClassicMode;
        classic.Init(ClassicMode.Instance.BestScore);
        progress.Label.SetNumber(0);
        progress.Rate = prevFillAmount = 0;
        ShowStars(0);
    }

    // ---- Scoring ----

    /// <summary>Called for each block that breaks. Each further block of a volley gives more points than the one before.</summary>
    public void UpdateScore(Vector2 place, bool showScoreEffect)
    {
        if (IsClassicMode) return;
        int count = ++RemoveBlockCount;
        if (count is Good or Great) Cheer(count);
        int points = count * (count <= 5 ? 10 : count <= 10 ? 11 : count <= 15 ? 12 : 15);
        CurrentScore += points;
        progress.Label.SetNumber(CurrentScore);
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

    /// <summary>The share of the bar that the score fills. It's above 1 if the score is higher than the third star needs.</summary>
    float Goal => CurrentScore <= star1Score ? FirstStar * CurrentScore / Math.Max(1, star1Score)
        : CurrentScore <= star2Score ? FirstStar + (SecondStar - FirstStar) * CurrentScore / star2Score
        : AfterSecondStar;

    float AfterSecondStar => SecondStar + (1 - SecondStar) * CurrentScore / Math.Max(1, Star3Score);

    public void OnFrame()
    {
        float goal = Math.Min(1, Goal);
        if (progress.Rate >= goal) return;
        progress.Rate = Math.Min(goal, progress.Rate + BarSpeed * Clock.GameDelta);
        LightStars();
    }

    /// <summary>Lights the stars that the bar has reached.</summary>
    void LightStars()
    {
        for (int i = 0; i < starCount; i++)
        {
            if (stars[i].Active || progress.Rate < starPlaces[i] - Rounding) continue;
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

    /// <summary>Called when the large bomb has cleared the board: that earns at least two stars.</summary>
    public void SkipUpdateScore()
    {
        if (IsClassicMode) return;
        progress.Rate = AfterSecondStar;
        starCount = Math.Max(starCount, progress.Rate >= 1 ? 3 : 2);
        LightStars();
    }

    /// <summary>
    /// Resets the number of broken blocks, at the end of a volley or after the hammer. The next block gives the fewest points again.
    /// </summary>
    public void Reset() => RemoveBlockCount = 0;

    public void UpdateScoreAfterTurnEnd(int turnCount)
    {
        if (!IsClassicMode) return;
        classicCurrScore = turnCount;
        classic.ShowScore(turnCount);
    }

    // ---- Undo ----

    public void SetUndoData() => (prevScore, prevFillAmount) = (CurrentScore, progress.Rate);

    public void Undo()
    {
        if (IsClassicMode) return;
        CurrentScore = prevScore;
        RemoveBlockCount = 0;
        progress.Label.SetNumber(CurrentScore);
        starCount = StarsFor(CurrentScore);
        progress.Rate = prevFillAmount;
        ShowStars(starCount);
    }
}
