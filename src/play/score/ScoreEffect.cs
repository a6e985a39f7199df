using System.Numerics;

namespace Zephra;

/// <summary>The number that rises from a block: the points for breaking it, or the life that thunder has taken from it.</summary>
public sealed class ScoreEffect : Component, IFrame
{
    const float GrowSeconds = 0.5f, RiseSeconds = 0.5f, FullScale = 1.5f, Above = 0.2f, Rise = 0.3f;

    /// <summary>The largest width of a number, in canvas units: a wider one would touch those of the blocks beside.</summary>
    const float Width = 32;

    readonly Label scoreText = new("", new(15) { Color = Tone.Gold.Light, Outline = Tone.Gold.Deep, OutlineWidth = 0.11f });
    Vector2 start;
    float scale, age, growSeconds;

    public static SceneObject Build()
    {
        var effect = new ScoreEffect();
        return new("ScoreEffect", Width, 20) { effect.scoreText, effect };
    }

    public void Show(int score, Vector2 place, float delay)
    {
        growSeconds = GrowSeconds;
        Begin($"+{score}", place, GameManager.Instance.BlockScale, delay);
    }

    public void ThunderShow(int score, Vector2 place, float scale, float delay)
    {
        growSeconds = 0;
        Begin($"{score}", place, scale, delay);
    }

    void Begin(string text, Vector2 place, float scale, float delay)
    {
        scoreText.Text = text;
        this.scale = scale / Canvas.PerUnit;
        start = place + new Vector2(0, Above);
        age = -delay;
        OnFrame();
    }

    public void OnFrame()
    {
        age += Clock.GameDelta;
        float grown = growSeconds > 0 ? Part(age, growSeconds) : 1, risen = Part(age - growSeconds, RiseSeconds);
        scoreText.Alpha = age < 0 ? 0 : 1 - Ease.InQuad.At(risen); // it fades late, so that the number can be read
        Owner.Scale = new(scale * float.Lerp(1, FullScale, Ease.OutQuad.At(grown)));
        Owner.WorldPosition = start + new Vector2(0, Rise * Ease.OutQuad.At(risen));
        if (risen >= 1) Pool.Abandon(Owner);
    }

    static float Part(float seconds, float of) => Math.Clamp(seconds / of, 0, 1);
}
