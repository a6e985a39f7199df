namespace Zephra;

/// <summary>The base of popups with a large picture in place of the ribbon. Closing one that asks a question means no.</summary>
public abstract class PicturePopup : BasePopupHandler<string>
{
    const float CardTop = 412;
    const string Yes = "yes", No = "no";

    readonly bool isQuestion;

    protected PicturePopup(string picture)
    {
        Body = Look.Popup(this, _ => Answer());
        Body.Picture("ui_shadow", 0, 0, 0, 0);
        Body.Panel("ui_popup", 0, 0, 0, 0);
        Body.ResizeCard(CardTop, 420);
        Body.Picture(picture, 88, CardTop - 149, 464, 267);
        Body.CloseButton(CardTop, _ => Answer());
    }

    /// <summary>Asks a question with two answers. The action is called as soon as the player says yes.</summary>
    protected PicturePopup(string picture, string question, string text, string no, string yes, Action? agreed = null) : this(picture)
    {
        isQuestion = true;
        Body.Text(question, 84, 540, 472, 60, 33);
        Body.Text(text, 84, 596, 472, 82, 22).Color = Tone.SecondText;
        Body.Button("btnNo", no, 96, 692, 216, 96, 33, Tone.Dusk, _ => Answer());
        Body.Button("btnYes", yes, 328, 692, 216, 96, 36, Tone.Leaf, _ => Press(() =>
        {
            agreed?.Invoke();
            ClosePopup(Yes);
        }));
    }

    protected SceneObject Body { get; }

    /// <summary>Opens the popup and returns whether the player said yes.</summary>
    protected static async Task<bool> Ask<T>() where T : PicturePopup, new() => await Open<T>() == Yes;

    protected override void ClosePopup(string? answer = null) => base.ClosePopup(answer ?? (isQuestion ? No : null));
}
