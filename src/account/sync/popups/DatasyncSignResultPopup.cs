namespace Zephra;

/// The player is signed in, with the game that he goes on with, or signed out.
public sealed class DatasyncSignResultPopup : BasePopupHandler
{
    const float CardTop = 271;

    readonly Label textContent, level, stars, coins;

    public DatasyncSignResultPopup()
    {
        var body = Look.Popup(this, _ => Answer());
        body.Card(CardTop, 596, "DONE!");
        body.CloseButton(CardTop, _ => Answer());
        body.Picture("img_datasync_ok", 120, 340, 400, 230);
        textContent = body.Text("", 96, 572, 448, 42, 25);
        var row = body.Panel("ui_well", 96, 621, 448, 66);
        level = row.Text("", 24, 10, 136, 44, 26, align: 0);
        row.Picture("img_star_on", 165, 13, 38, 38);
        stars = row.Text("", 211, 10, 90, 44, 24, align: 0);
        row.Picture("icon_ruby", 307, 13, 38, 38);
        coins = row.Text("", 353, 10, 88, 44, 24, align: 0);
        coins.Color = Tone.Ruby.Shade;
        body.MainButton("btnOk", "OK", 707, _ => Answer());
    }

    public static Task Open(bool isIn) => Open<DatasyncSignResultPopup>(popup => popup.Show(isIn));

    void Show(bool isIn)
    {
        textContent.Say(isIn ? "You’ve successfully signed in!" : "You’ve successfully signed out!");
        var game = MirraneHelper.ThisGame;
        level.Say(new("Lv.{0}", game.Level));
        stars.SetNumber(game.Stars);
        coins.SetNumber(game.Coins);
    }
}
