/*
 * Lays out the popup that explains a helper, with a title, a picture, a sentence and an OK button.
 * Each subclass only supplies the content, and Open creates the one asked for. Its task is what
 * ItemHandler awaits before it points at the helper's button and starts the game.
 */
namespace Zephra;

/// <summary>Explains a helper in the level that opens it, where it's free.</summary>
public abstract class ItemTutorialPopup : BasePopupHandler
{
    protected ItemTutorialPopup(string title, string picture, string text)
    {
        // This callback, the close button and OK all lead to the same Answer, since there is
        // nothing to choose.
        var body = Look.Popup(this, _ => Answer());
        body.Card(300, 546, title);
        body.CloseButton(300, _ => Answer());
        body.Picture(picture, 120, 380, 400, 230);
        body.Text(text, 96, 612, 448, 72, 24);
        body.MainButton("btnOk", "OK", 698, _ => Answer(), 108);
    }

    protected override bool IsDestroyAfterClose => true;

    /// <summary>
    /// Has no parameters, so that it fits the Func&lt;Task&gt; of ItemHandler. The named argument
    /// picks the inherited overload; without it, this method would call itself.
    /// </summary>
    public static Task Open<T>() where T : ItemTutorialPopup, new() => Open<T>(param: null);
}

public sealed class HammerTutorialPopup() : ItemTutorialPopup("HAMMER", "img_tutorial_hammer", Text)
{
    public const string Text = "Breaks the whole lowest row.";
}

public sealed class LaserBallTutorialPopup() : ItemTutorialPopup("LASER", "img_tutorial_laser", Text)
{
    public const string Text = "For one shot, every hit strikes the whole row and column.";
}

public sealed class DoubleBallTutorialPopup() : ItemTutorialPopup("DOUBLE BALL", "img_tutorial_double", Text)
{
    public const string Text = "For one shot, every ball gets a twin that mirrors its path.";
}

public sealed class ThunderTutorialPopup() : ItemTutorialPopup("THUNDER", "img_tutorial_thunder", Text)
{
    public const string Text = "Takes almost a third off the number on every brick you see.";
}
