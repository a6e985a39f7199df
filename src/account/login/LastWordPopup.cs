namespace Zephra;

/// <summary>Shows a message that has only one button.</summary>
public sealed class LastWordPopup : BasePopupHandler<bool>
{
    const float CardTop = 288, CardHeight = 562;

    /// <summary>The additional height for texts of several paragraphs, in canvas units.</summary>
    const float MoreRoom = 132;

    readonly SceneObject body;

    public LastWordPopup() => body = Look.Popup(this);

    /// <summary>
    /// Shows the message, and closes the game when the player has pressed the button. If something else closes the popup, it opens again.
    /// </summary>
    public static async Task OpenAndQuit(string title, string picture, string text, string button = "CLOSE GAME")
    {
        while (!await Open(title, picture, text, button)) await After.Frame();
        App.Quit(isForced: true);
    }

    public static Task<bool> Open(string title, string picture, string text, string button) =>
        Open<LastWordPopup>((title, picture, text, button));

    protected override void Fill(object? param)
    {
        var (title, picture, text, button) = Needed<(string, string, string, string)>(param);
        float more = text.Contains("\n\n") ? MoreRoom : 0, top = CardTop - more / 2;
        body.Clear();
        body.Card(top, CardHeight + more, title, title.Length > 12 ? 33 : 39);
        body.Picture(picture, 120, top + 69, 400, 230);
        body.Text(text, 96, top + 302, 448, 72 + more, more > 0 ? 21 : 24);
        body.Button("btnOk", button, 146, top + 402 + more, 348, 120, button.Length > 2 ? 41 : 45, Tone.Leaf, _ => Answer(true));
    }

    public override void OnEscape() { }
}
