/*
 * Shows the failed sign-in card. The network given to Open comes back only through TRY AGAIN; the
 * close button and the callback given to Look.Popup answer without it.
 */
namespace Zephra;

/// <summary>Says that the sign-in has failed. Returns the network if the player wants to try again.</summary>
public sealed class DatasyncSignErrorPopup : BasePopupHandler<LoginBridge.TYPE>
{
    const float CardTop = 293;

    readonly SceneObject body;

    public DatasyncSignErrorPopup() => body = Look.Popup(this, _ => Answer());

    public static Task<LoginBridge.TYPE> Open(LoginBridge.TYPE type) => Open<DatasyncSignErrorPopup>(type);

    protected override void Fill(object? param)
    {
        var type = Needed<LoginBridge.TYPE>(param);
        // The body is made once in the constructor, so a repeated Fill would otherwise stack a
        // second card on the first.
        body.Clear();
        body.Card(CardTop, 552, "SORRY!");
        body.CloseButton(CardTop, _ => Answer());
        body.Picture("img_datasync_error", 120, 362, 400, 230);
        body.Text("Signing in didn't work.\nNothing is lost: try again!", 96, 595, 448, 72, 24);
        body.Button("btnAgain", "TRY AGAIN", 146, 685, 348, 120, 38, Tone.Leaf, _ => Answer(type), SocialMark.IconOf(type));
    }
}
