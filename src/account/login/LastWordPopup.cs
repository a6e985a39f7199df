namespace Zephra;

/// Says how something has ended. There's one way on.
public sealed class LastWordPopup : BasePopupHandler<bool>
{
    const float CardTop = 288;

    readonly SceneObject body;

    public LastWordPopup() => body = Look.Popup(this);

    /// The game ends when the player has read it, whatever begins meanwhile.
    public static async Task OpenAndQuit(string title, string picture, string text)
    {
        while (!await Open(title, picture, text, "CLOSE GAME")) await After.Frame();
        App.Quit();
    }

    public static Task<bool> Open(string title, string picture, string text, string button) => Open<LastWordPopup>(popup =>
    {
        var body = popup.body;
        body.Clear();
        body.Card(CardTop, 562, title, title.Length > 12 ? 33 : 39);
        body.Picture(picture, 120, 357, 400, 230);
        body.Text(text, 96, 590, 448, 72, 24);
        body.Button("btnOk", button, 146, 690, 348, 120, button.Length > 2 ? 41 : 45, Tone.Leaf, _ => popup.Answer(true));
    });

    public override void OnEscape() { }
}
