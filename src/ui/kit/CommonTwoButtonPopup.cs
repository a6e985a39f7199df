using Kit = QarthPlatform.Trovan.Kit;

namespace Zephra;

/// A question with two answers. It closes with false for the green button and true for the red one, whatever they say.
public sealed class CommonTwoButtonPopup : Kit.BasePopupHandler
{
    /// Texts may have tags, so names of players in them have to be escaped.
    public sealed record Param(Phrase Title, Phrase Message, Phrase? SubMessage, Phrase GreenButtonText, Phrase RedButtonText);

    /// Height that the second message needs.
    const float SubMessageRoom = 48;

    readonly SceneObject body;

    public CommonTwoButtonPopup() => body = Look.Popup(this, OnClickOutside);

    public override void OnWillEnter(object? param)
    {
        base.OnWillEnter(param);
        var texts = (Param)param!;
        float more = texts.SubMessage == null ? 0 : SubMessageRoom, top = 384 - more / 2, buttons = top + more + 206;
        body.Clear();
        body.Card(top, 342 + more, "", 37).Say(texts.Title);
        body.Text("", 96, top + 68, 448, 112, 27).Say(texts.Message);
        if (texts.SubMessage is { } subMessage) body.Text("", 96, top + 186, 448, 56, 19).Say(subMessage);
        body.Button("greenBtn", "", 96, buttons, 216, 96, 31, Tone.Leaf, _ => Close(false)).Caption.Say(texts.GreenButtonText);
        body.Button("redBtn", "", 328, buttons, 216, 96, 31, Tone.Vermilion, _ => Close(true)).Caption.Say(texts.RedButtonText);
    }
}
