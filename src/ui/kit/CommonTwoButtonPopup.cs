using Kit = QarthPlatform.Trovan.Kit;

namespace Zephra;

/// <summary>
/// Asks a question with two answers. The answer is false for the green button and true for the red one, whatever their texts are, and null
/// if the player closes the popup.
/// </summary>
public sealed class CommonTwoButtonPopup : Kit.BasePopupHandler<bool?>
{
    public sealed record Param(Phrase title, Phrase message, Phrase? subMessage, Phrase greenButtonText, Phrase redButtonText);

    /// <summary>The height that the second message needs, in canvas units.</summary>
    const float SubMessageRoom = 48;

    const float UsualTop = 384;

    readonly SceneObject body;

    public CommonTwoButtonPopup() => body = Look.Popup(this, OnClickOutside);

    public static Task<bool?> Open(Phrase title, Phrase message, Phrase greenButtonText, Phrase redButtonText,
        Phrase? subMessage = null) =>
        Open<CommonTwoButtonPopup>(new Param(title, message, subMessage, greenButtonText, redButtonText));

    protected override void Fill(object? param)
    {
        var (title, message, subMessage, greenButtonText, redButtonText) = Needed<Param>(param);
        float more = subMessage == null ? 0 : SubMessageRoom, top = UsualTop - more / 2, buttons = top + more + 206;
        body.Clear();
        body.Card(top, 342 + more, "", 37).Say(title);
        body.Text("", 96, top + 68, 448, 112, 27).Say(message);
        if (subMessage is { } second) body.Text("", 96, top + 186, 448, 56, 19).Say(second);
        body.Button("greenBtn", "", 96, buttons, 216, 96, 31, Tone.Leaf, _ => Answer(false)).Caption.Say(greenButtonText);
        var red = body.Button("redBtn", "", 328, buttons, 216, 96, 31, Tone.Vermilion, _ => Answer(true));
        red.Caption.Say(redButtonText);
        red.CostsSomething = redButtonText.Key != "CANCEL"; // in some questions the red button is the harmless one
    }
}
