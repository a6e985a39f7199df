namespace Zephra;

/// <summary>Shows a new ball. Answers "use" if the player wants to play with it at once, else "skip".</summary>
public sealed class StarQuestRewardPopup : BasePopupHandler<string>
{
    const string Use = "use", Skip = "skip";

    readonly Celebration celebration;
    readonly Picture imgBall;
    readonly Label textBallName;

    public StarQuestRewardPopup()
    {
        var body = Look.Popup(this);
        celebration = new Celebration(body, 320, 272, 1075)
            .Sparks((150, 196, 29), (492, 176, 35), (212, 122, 22), (430, 108, 26), (118, 330, 22), (520, 322, 26));
        body.Picture("fx_glow", 38, -14, 563, 563);
        body.Picture("img_cloud", 84, 348, 225, 112);
        body.Picture("img_cloud", 344, 356, 207, 104);
        imgBall = body.Picture("img_ball", 198, 144, 243, 243);
        body.Picture("img_cloud", 225, 365, 194, 97);
        body.Card(446, 414, "NEW BALL!", tone: Tone.Gold);
        textBallName = body.Text("", 90, 534, 460, 52, 33);
        body.MainButton("btnUse", "USE", 602, _ => Answer(Use));
        body.Button("btnSkip", "SKIP", 212, 738, 216, 72, 26, Tone.Dusk, _ => Answer());
    }

    protected override string EnterSound => "questball";

    /// <summary>Shows a new ball. Returns whether the player wants to play with it at once.</summary>
    public static async Task<bool> Open(StarQuestInfo ball) => await Open<StarQuestRewardPopup>(ball) == Use;

    /// <summary>
    /// Shows the ball. The parameter is the ball itself, or a list with the ball's name, its stars and the name of its sprite.
    /// </summary>
    protected override void Fill(object? param)
    {
        var ball = param is IReadOnlyList<object> and [string name, _, string sprite]
            ? new() { ballName = name, spriteName = sprite } : Needed<StarQuestInfo>(param);
        textBallName.Say(new("{0} Unlocked!", new Phrase(ball.ballName)));
        imgBall.Name = ball.Picture;
        celebration.Show(true);
    }

    protected override void ClosePopup(string? answer = null) => base.ClosePopup(answer ?? Skip);
}
