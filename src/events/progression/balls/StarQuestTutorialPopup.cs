namespace Zephra;

/// <summary>Explains how stars bring new balls. The popup comes up once, when the player has enough stars for a ball.</summary>
public sealed class StarQuestTutorialPopup : BasePopupHandler
{
    static readonly Kept<bool> wasShown = new("STAR_QUEST_TUTORIAL_COUNT_KEY");

    readonly Label textStarCount;

    public StarQuestTutorialPopup()
    {
        var body = Look.Popup(this);
        body.Card(330, 490, "STAR QUEST");
        body.Picture("icon_starquest", 260, 424, 120, 120);
        textStarCount = body.Text("", 170, 540, 300, 50, 36);
        body.Text("Collect stars to get new balls!", 96, 592, 448, 60, 26);
        body.MainButton("btnOk", "OK", 676, _ => Answer(), height: 104);
    }

    protected override bool IsDestroyAfterClose => true;

    public static bool IsDue => !wasShown.Value && StarQuestPopup.HasClearStarQuest();

    public static Task Open() => Open<StarQuestTutorialPopup>();

    protected override void Fill(object? param)
    {
        wasShown.Value = true;
        textStarCount.Text = BallSkins.StarGoal;
    }
}
