namespace Zephra;

/// Stands before every level. It closes with true when the player wants to play.
public sealed class ReadyPopup : BasePopupHandler
{
    public sealed record Param(LevelData Level, GAME_MODE GameMode);

    readonly Label levelInfo;
    readonly LevelTypePlate plate;
    readonly Button btnPlay;
    readonly Picture buttonBadge;

    public ReadyPopup()
    {
        var body = Look.Popup(this);
        levelInfo = body.Card(176, 748, "");
        body.CloseButton(176, _ => Answer(false));
        plate = new(body, 228);
        btnPlay = body.MainButton("btnPlay", "PLAY", 764, _ => Answer(true));
        buttonBadge = btnPlay.Owner.Picture("badge_hard", 305, -17, 62, 62);
    }

    protected override bool IsDestroyAfterClose => false;

    public override void OnWillEnter(object? param)
    {
        var (level, mode) = (Param)param!;
        levelInfo.Say(CommonFunc.GetLevelInfoText(level, mode));
        CommonFunc.SetPopupSpriteForLevelType(level.type, plate, btnPlay, buttonBadge, mode, isClear: false);
    }

    public override void OnEscape()
    {
        if (CanPress) ClosePopup(false);
    }
}
