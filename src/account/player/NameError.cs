/*
 * Shows an icon and a message in one row below a name field, and hides both when the message is
 * empty.
 */
namespace Zephra;

/// <summary>A line that says why a name isn't valid.</summary>
sealed class NameError
{
    readonly SceneObject line;
    readonly Label message;

    public NameError(SceneObject on, float y)
    {
        line = on.Put(new("error") { new Row(6) }, 96, y, 448, 36);
        line.Picture("icon_warning", 0, 0, 34, 30);
        message = line.Text("", 0, 0, 0, 36, 21, align: 0);
        // 404 leaves 44 of the line's 448 for the icon, which is 34 wide.
        message.Owner.Add(new FitText(404) { FitHeight = false });
        message.Color = Tone.Vermilion.Shade;
    }

    public void Say(string text)
    {
        line.Active = text != "";
        message.Say(text);
    }
}
