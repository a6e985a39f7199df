namespace Zephra;

/// <summary>Explains once that there's a mission every day.</summary>
public sealed class MissionTutorialPopup : BasePopupHandler
{
    public MissionTutorialPopup()
    {
        var body = Look.Popup(this);
        body.Card(350, 470, "DAILY MISSION", 37);
        body.Picture("icon_mission", 250, 438, 140, 140);
        body.Text("Every day a new mission,\nevery day some rubies!", 96, 584, 448, 84, 26);
        body.MainButton("btnOk", "OK", 690, _ => Answer(), height: 96);
    }

    protected override bool IsDestroyAfterClose => true;

    public static Task Open() => Open<MissionTutorialPopup>();

    protected override void Fill(object? param) => MissionPopup.IsExplained = true;

    /// <summary>Escape does nothing: the player should read the text first.</summary>
    public override void OnEscape() { }
}
