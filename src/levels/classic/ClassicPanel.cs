using SkiaSharp;

namespace Zephra;

/// <summary>Shows how close the score has come to the record in the endless mode. When the record is broken, its cup shines.</summary>
public sealed class ClassicPanel : Component
{
    const float Width = 330, ScoreWidth = 72, PopSeconds = 0.2f;

    readonly Bar progress;
    readonly Label scoreText, bestText;
    readonly SceneObject cup, glow;
    int best;

    public ClassicPanel(SceneObject hud)
    {
        progress = hud.Bar(112, 58, Width, 44);
        progress.Owner.Add(this);
        bestText = Owner.Text("", 200, 0, 74, 43, 22, Tone.Ink, align: 1);
        bestText.Color = Tone.Gold.Light;
        var light = Owner.Picture("fx_glow", 235, -55, 154, 154);
        light.Blend = SpriteBlend.Add;
        light.Color = SKColors.White.WithAlpha(150);
        glow = light.Owner;
        glow.Sparks((47, 49, 16), (109, 47, 22), (111, 101, 16));
        cup = Owner.Picture("img_trophy_s", 279, -13, 66, 66).Owner;
        scoreText = Owner.Text("", 0, 0, ScoreWidth, 43, 29, Tone.Gold);
    }

    public void Init(int best)
    {
        this.best = best;
        glow.Active = false;
        bestText.SetNumber(best);
        ShowScore(0);
    }

    public void ShowScore(int score)
    {
        progress.Rate = (float)score / Math.Max(1, best);
        scoreText.SetNumber(score);
        // The score stands in the middle of the filled part, but never over the cup.
        scoreText.Owner.Offset = scoreText.Owner.Offset with { X = Math.Clamp(Width * progress.Rate, ScoreWidth, Width - 38) / 2 };
        bool isRecord = score > best;
        bestText.Owner.Active = !isRecord;
        if (isRecord && !glow.Active) _ = cup.PunchScale(0.4f, PopSeconds);
        glow.Active = isRecord;
    }
}
