namespace Zephra;

/// Says at a level's start what kind of level it is, then leaves by itself.
public sealed class GameStartWidget : Component
{
    const float InSeconds = 0.25f, ShownSeconds = 0.75f, OutSeconds = 0.15f;

    /// Ordinary, hard, super hard, extreme.
    static readonly (string Text, string Card, string? Badge, Tone Tone)[] kinds =
    [
        ("START!", "ui_ribbon", null, Tone.Azure),
        ("HARD LEVEL!", "btn_red_s", "badge_hard", Tone.Vermilion),
        ("SUPER HARD LEVEL!", "btn_purple_s", "badge_superhard", Tone.Violet),
        ("EXTREME LEVEL!", "btn_pink_s", "icon_extremelevel", Tone.Pink),
    ];

    readonly SceneObject banner;
    readonly Picture card, badge;
    readonly Label text;

    public GameStartWidget()
    {
        var start = new SceneObject("start", Canvas.Width, Canvas.Height) { new Fade { TakesPointer = false }, this };
        start.Scale = new(1 / Canvas.PerUnit);
        start.Active = false;
        card = start.Picture("ui_ribbon", 72, 716, 496, 100);
        banner = card.Owner;
        badge = banner.Picture("badge_hard", 212, -44, 72, 72);
        text = banner.Text("", 60, 4, 376, 74, 45);
    }

    public void SetStartText()
    {
        int kind = MainPage.gameMode switch
        {
            GAME_MODE.NORMAL when GameManager.Instance.currentLevelData is { } level => Math.Clamp((int)level.type, 0, 2),
            GAME_MODE.EXTREMELEVEL => 3,
            _ => 0,
        };
        card.Name = kinds[kind].Card;
        badge.Name = kinds[kind].Badge;
        text.Style = kinds[kind].Tone.Letters(45);
        text.Say(kinds[kind].Text);
    }

    protected override void OnEnabled() => Run(CoShow());

    IEnumerator<Wait> CoShow()
    {
        var fade = Get<Fade>()!;
        fade.Alpha = 0;
        banner.Scale = new(0.85f);
        fade.AlphaTo(1, InSeconds);
        banner.ScaleTo(1, InSeconds).Ease(Ease.OutBack);
        yield return Wait.Seconds(InSeconds + ShownSeconds);
        fade.AlphaTo(0, OutSeconds);
        yield return Wait.Seconds(OutSeconds);
        Owner.Active = false;
    }
}
