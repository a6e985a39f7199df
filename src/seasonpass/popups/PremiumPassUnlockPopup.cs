using System.Numerics;

namespace Zephra;

/// <summary>
/// Shows how the lock of a step or of the premium track springs open. The popup closes by itself, and a tap speeds it up.
/// </summary>
public sealed class PremiumPassUnlockPopup : PremiumPassLightPopup
{
    const float ShakeSeconds = 0.3f, OpenSeconds = 0.2f, RestSeconds = 1;

    readonly SceneObject scene;
    readonly Label titleText;

    public PremiumPassUnlockPopup() : base(500, goesOnByItself: true)
    {
        scene = Body.Put(new("scene"), 0, 0, Canvas.Width, Canvas.Height);
        titleText = Body.Text("", 20, 700, 600, 180, 54, Tone.Gold);
        titleText.Color = Tone.Gold.Base;
    }

    public static Task Open(PremiumPassUnlockType type, SeasonInfo season) => Open<PremiumPassUnlockPopup>(new object[] { type, season });

    protected override void Fill(object? param)
    {
        scene.Clear();
        var season = PremiumPassManager.SeasonIn(param);
        if (param is PremiumPassUnlockType.PremiumUnlock or object[] and [PremiumPassUnlockType.PremiumUnlock, ..]) ShowPremium(season);
        else ShowTier(season);
    }

    /// <summary>
    /// Shows the last step that the player has reached. The bonus at the end has no number, so the step before it is shown.
    /// </summary>
    void ShowTier(SeasonInfo season)
    {
        int reached = Math.Min(season.GetOpenSteps(SeasonCountType.CURRENT), season.LastIndex) - 1;
        scene.Picture("img_tier", 173, 322, 294, 308);
        scene.Text("", 190, 370, 260, 180, 128, Tone.Gold).Text = $"{reached}";
        Show("TIER UNLOCKED!", 358, 572, 0.94f).Forget();
    }

    void ShowPremium(SeasonInfo season)
    {
        scene.Picture("icon_premiumpass", 96, 280, 259, 259).Owner.Rotation = 16;
        scene.Picture("icon_premiumpass", 284, 280, 259, 259).Owner.Rotation = -12;
        Show(new("{0}\nUNLOCKED!", new Phrase(PremiumPassTheme.Of(season).TitleText)), 221, 512, 1.42f).Forget();
    }

    /// <summary>Escape does nothing: the player is meant to see this.</summary>
    public override void OnEscape() { }

    /// <summary>Shows the title and opens a lock, whose upper left corner and scale are given.</summary>
    async Task Show(Phrase title, float x, float y, float scale)
    {
        const float bodyWidth = 140, bodyHeight = 118, shackleWidth = 104, shackleHeight = 96;
        using var turn = ScreenMultiLock.Lock();
        titleText.Say(title);
        Celebration.Show(false);
        var shackle = scene.Picture("img_unlock_shackle", x + 18 * scale, y - 40 * scale, shackleWidth * scale,
            shackleHeight * scale).Owner;
        var body = scene.Picture("img_unlock_body", x, y, bodyWidth * scale, bodyHeight * scale).Owner;
        var shaking = new Sequence();
        foreach (float angle in (float[])[-8, 8, -8, 0]) _ = shaking.Append(body.TurnTo(angle, ShakeSeconds / 4));
        await shaking.On(body).Done(Leaving);
        KzSoundHelper.Play("pass_unlock");
        Celebration.Show(true);
        _ = shackle.TurnTo(30, OpenSeconds);
        await shackle.OffsetTo(shackle.Offset + new Vector2(-6, 25) * scale, OpenSeconds).Done(Leaving);
        await After.Seconds(RestSeconds, Leaving);
        await After.Until(() => !IsPlayingAnimation, Leaving);
        ClosePopup(true);
    }
}

public enum PremiumPassUnlockType { TierUnlock, PremiumUnlock }
