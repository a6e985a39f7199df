namespace Zephra;

/// <summary>The result of an event's level: stars, a few words, the player's progress in the event, and the button to go on.</summary>
public abstract class EventEndPopup : BasePopupHandler<string>
{
    protected const float CardTop = 338, CardHeight = 548, WellTop = 488, ButtonTop = 714;

    readonly LevelStars stars;
    readonly Label textLevel, textPhrases;
    bool isClear;

    protected EventEndPopup(Func<EVENT_TYPE> decoration)
    {
        Body = Look.Popup(this);
        stars = new(Body);
        textLevel = Body.Card(CardTop, CardHeight, "", 35);
        Decoration.HolidayCard(Body, CardTop, CardTop + CardHeight, decoration);
        Body.CloseButton(CardTop, _ => Answer());
        textPhrases = Body.Text("", 84, 410, 472, 72, 56);
        Progress = Body.Panel("ui_well", 96, WellTop, 448, 206);
        BtnPlay = Body.MainButton("btnPlay", "CONTINUE", ButtonTop, _ => Answer(isClear ? WayOn.Next : WayOn.Retry));
        Decoration.SnowOnButton(BtnPlay);
    }

    protected SceneObject Body { get; }

    /// <summary>The panel for the player's progress towards the rewards.</summary>
    protected SceneObject Progress { get; }
    protected Button BtnPlay { get; }

    protected override string EnterSound => isClear ? "clear" : "fail";
    protected override string? LeaveSound => null;

    /// <summary>Shows the popup as it begins: without stars and without the button to go on.</summary>
    protected void Begin(int levelNumber, bool isClear)
    {
        this.isClear = isClear;
        textLevel.Say(new("EVENT LEVEL - {0}", levelNumber));
        stars.Init(isClear);
        BtnPlay.Owner.Active = false;
        LevelEndPopup.SayHowItWent(textPhrases, isClear, 56);
    }

    /// <summary>Lets the stars land. The player's progress is shown after that.</summary>
    protected async Task Celebrate(int starCount)
    {
        await After.Seconds(0.7, Leaving);
        if (isClear) await stars.Fill(starCount, Leaving);
        await After.Seconds(0.1, Leaving);
    }
}
