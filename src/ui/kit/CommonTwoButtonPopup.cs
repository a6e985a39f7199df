using Kit = QarthPlatform.Trovan.Kit;

namespace Zephra;

/// A question with two answers. It closes with false for the green button and true for the red one, whatever they say.
public sealed class CommonTwoButtonPopup : Kit.BasePopupHandler
{
    /// As the player is to read it.
    public sealed record Param(string Title, string Message, string? SubMessage, string GreenButtonText, string RedButtonText);

    readonly Label title, message, subMessage, greenBtnTM, redBtnTM;

    public CommonTwoButtonPopup()
    {
        var body = Look.Popup(this, OnClickOutside);
        title = body.Card(384, 342, "", 37);
        message = body.Text("", 96, 456, 448, 104, 27);
        subMessage = body.Text("", 96, 560, 448, 28, 19);
        greenBtnTM = TextOf(body.Button("greenBtn", "", 96, 590, 216, 96, 31, Tone.Leaf, _ => Close(false)));
        redBtnTM = TextOf(body.Button("redBtn", "", 328, 590, 216, 96, 31, Tone.Vermilion, _ => Close(true)));
    }

    static Label TextOf(Button button) => button.Owner.All<Label>().Single();

    public override void OnWillEnter(object? param)
    {
        base.OnWillEnter(param);
        var texts = (Param)param!;
        title.Text = texts.Title;
        message.Text = texts.Message;
        subMessage.Text = texts.SubMessage ?? "";
        greenBtnTM.Text = texts.GreenButtonText;
        redBtnTM.Text = texts.RedButtonText;
    }
}
