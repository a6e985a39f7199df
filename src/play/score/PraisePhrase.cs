namespace Zephra;

/// <summary>Praises the player when a volley breaks many blocks.</summary>
public sealed class PraisePhrase : Component
{
    const float PopSeconds = 0.25f, FadeSeconds = 0.4f;

    /// <summary>The time for which the praise is shown. It's short, as the praise hides a part of the board.</summary>
    const float ReadSeconds = 0.9f;

    /// <summary>The time after a praise until another one can follow.</summary>
    const float RestSeconds = 0.7f;

    /// <summary>The praise for fewer than ten broken blocks, and for ten or more.</summary>
    static readonly string[] words = ["GREAT!", "AWESOME!"];

    static readonly int[] showers = [12, 30];

    readonly Fade fade = new();
    readonly SceneObject card = new("card", 420, 150);
    readonly Label phrase;
    readonly Particles confetti = new("fx_confetti")
    {
        Colors = Celebration.ConfettiColors,
        Life = (0.8f, 1.3f), Direction = (20, 160), Speed = (250, 650), Gravity = 900, Drag = 1,
        Spin = (-200, 200), Tumble = (200, 500), PlaysWhenShown = false,
    };

    PraisePhrase()
    {
        card.Add(new Picture("fx_praise") { TakesPointer = false });
        phrase = card.Text("", 50, 30, 320, 84, 56, Tone.Pink);
    }

    public static SceneObject Build()
    {
        var praise = new PraisePhrase();
        var shower = new SceneObject("confetti", 260, 40) { praise.confetti };
        return new("GoodText") { praise.fade, shower, praise.card, praise };
    }

    public void Show(int count)
    {
        KzSoundHelper.Play("goodtext");
        int step = count / 10;
        phrase.Say(words[step]);
        Owner.Order = 1; // above the points
        Owner.Position = new(0, 0.45f);
        Owner.Scale = new(1 / Canvas.PerUnit);
        fade.Alpha = 1;
        card.Scale = new(0.4f);
        card.ScaleTo(0.75f, PopSeconds).Ease(Ease.OutBack);
        confetti.Burst = showers[step];
        confetti.Play();
        Run(CoRemove());
    }

    IEnumerator<Wait> CoRemove()
    {
        yield return Wait.Seconds(ReadSeconds);
        fade.AlphaTo(0, FadeSeconds);
        yield return Wait.Seconds(FadeSeconds + RestSeconds);
        Pool.Abandon(Owner);
    }
}
