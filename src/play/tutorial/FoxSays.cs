namespace Zephra;

/// <summary>The fox cub on the free upper rows of the board, and its speech bubble.</summary>
public sealed class FoxSays : Component
{
    readonly Label text;

    public FoxSays(SceneObject screen)
    {
        screen.Put(new("fox") { this }, 41, 148, 558, 112);
        Owner.Picture("ui_row", 59, 10, 499, 100);
        Owner.Picture("img_avatar_01", 0, 0, 110, 112);
        text = Owner.Text("", 124, 14, 420, 86, 25);
        text.Color = Tone.Text;
    }

    public void Say(string words) => text.Say(words);
}
