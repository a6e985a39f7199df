/*
 * Builds a hidden banner once and replays it whenever its owner is activated. SetStartText picks
 * words, colours and badge for the current level but shows nothing, so it has to run before the
 * activation. OnEnabled then starts CoShow, which fades the banner in and out and deactivates the
 * owner, so that the next activation can replay it.
 */
namespace Zephra;

/// <summary>Shows at the start of a level whether it's a hard one, and disappears by itself.</summary>
public sealed class GameStartWidget : Component
{
    const float InSeconds = 0.25f, ShownSeconds = 0.75f, OutSeconds = 0.15f;

    static readonly LevelLook start = new("START!", "ui_ribbon", null, Tone.Azure);

    readonly SceneObject banner;
    readonly Picture card, badge;
    readonly Label text;

    public GameStartWidget()
    {
        var widget = new SceneObject("start", Canvas.Width, Canvas.Height) { new Fade { TakesPointer = false }, this };
        widget.Scale = new(1 / Canvas.PerUnit);
        widget.Active = false;
        card = widget.Picture("ui_ribbon", 72, 716, 496, 100);
        banner = card.Owner;
        badge = banner.Picture("badge_hard", 212, -44, 72, 72);
        text = banner.Text("", 60, 4, 376, 74, 45);
    }

    public void SetStartText()
    {
        var type = GameManager.Instance.currentLevelData?.type ?? LevelType.NORMAL;
        string? warning = GameMode.Current.GetWarning(type);
        // A warning for which GetLook returns null keeps its own words but borrows the plain start
        // look.
        var look = warning == null ? start : GameMode.Current.GetLook(type) ?? start;
        card.Name = look.Face;
        badge.Name = look.Badge;
        text.Style = look.Tone.Letters(45);
        text.Say(warning ?? start.Title);
        banner.Put(text.Owner, 60, look.Badge == null ? 4 : 12, 376, 74); // the badge hangs into the banner
    }

    protected override void OnEnabled() => Run(CoShow());

    IEnumerator<Wait> CoShow()
    {
        var fade = Get<Fade>()!;
        fade.Alpha = 0;
        banner.Scale = new(0.85f);
        fade.AlphaTo(1, InSeconds);
        banner.ScaleTo(1, InSeconds).Ease(Ease.OutBack);
        // The tweens above run during this wait, so it lasts 0.25 + 0.75 = 1 s, and the whole show
        // 1.15 s.
        yield return Wait.Seconds(InSeconds + ShownSeconds);
        fade.AlphaTo(0, OutSeconds);
        yield return Wait.Seconds(OutSeconds);
        Owner.Active = false;
    }
}
