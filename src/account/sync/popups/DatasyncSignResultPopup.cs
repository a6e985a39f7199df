namespace Zephra;

/// <summary>Says that the player is signed in, and with which save the game goes on, or that the player is signed out.</summary>
public sealed class DatasyncSignResultPopup : BasePopupHandler
{
    const float CardTop = 271;

    readonly Label textContent;
    readonly SceneObject game;

    public DatasyncSignResultPopup()
    {
        var body = Look.Popup(this, _ => Answer());
        body.Card(CardTop, 596, "DONE!");
        body.CloseButton(CardTop, _ => Answer());
        body.Picture("img_datasync_ok", 120, 340, 400, 230);
        textContent = body.Text("", 96, 572, 448, 42, 25);
        game = body.Panel("ui_well", 96, 621, 448, 66);
        body.MainButton("btnOk", "OK", 707, _ => Answer());
    }

    public static Task Open(bool isIn) => Open<DatasyncSignResultPopup>(isIn ? "signin" : "signout");

    protected override void Fill(object? param)
    {
        if (param is string what)
            textContent.Say(what == "signin" ? "You've successfully signed in!" : "You've successfully signed out!");
        ThisGameRow.Show(game, 10);
    }
}
