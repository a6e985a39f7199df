/*
 * Builds a picture popup with two texts and an OK button; the button's answer carries no choice,
 * so Open returns a plain Task.
 */
namespace Zephra;

/// <summary>Thanks a player who has agreed to rate the game.</summary>
public sealed class ThankyouPopup : PicturePopup
{
    public ThankyouPopup() : base("img_thankyou")
    {
        Body.Text("THANK YOU!", 84, 536, 472, 76, 45, Tone.Pink).Color = Tone.Pink.Base;
        Body.Text("You give our kites more wind.", 84, 608, 472, 48, 22).Color = Tone.SecondText;
        Body.MainButton("btnOk", "OK", 672, _ => Answer());
    }

    protected override bool IsDestroyAfterClose => true;

    public static Task Open() => Open<ThankyouPopup>();
}
