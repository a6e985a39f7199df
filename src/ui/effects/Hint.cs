using System.Numerics;

namespace Zephra;

/// <summary>Shows a tooltip when the mouse rests on its object.</summary>
public sealed class Hint(string title, string text) : Component, IFrame
{
    const float RestSeconds = 0.5f, Width = 330, Height = 116, LineHeight = 24, Gap = 16, Margin = 14, TextSize = 18;

    /// <summary>
    /// The last position of the mouse outside of the object, or its position when the object appeared. If the object appears below a
    /// resting mouse, no tooltip is shown until the mouse moves.
    /// </summary>
    Vector2 idleAt;
    float rested;
    SceneObject? bubble;

    public void OnFrame()
    {
        bool isOver = Pointer.Over?.IsPartOf(Owner) == true;
        if (!isOver) idleAt = Pointer.Position;
        rested = !isOver || Pointer.Position == idleAt ? 0 : Pointer.IsDown ? float.NegativeInfinity : rested + Clock.FrameDelta;
        if (rested >= RestSeconds) bubble ??= Build();
        else Hide();
    }

    /// <summary>Builds the tooltip above its object. The object's parent must be as wide as the screen.</summary>
    SceneObject Build()
    {
        var parent = Owner.Parent!;
        var place = parent.FromWorld(Owner.WorldCenter);
        float middle = parent.Width / 2 + place.X, top = (parent.Height - Owner.Height) / 2 - place.Y;
        float x = Math.Clamp(middle - Width / 2, Margin, parent.Width - Margin - Width);
        bool isShort = new Paragraph($"{new Phrase(text)}", new(TextSize), Width - 32).LineCount == 1;
        float height = isShort ? Height - LineHeight : Height;
        var box = parent.Bubble(x, top - height - Gap, Width, height, middle, top - Gap / 2);
        box.Text(title, 16, 8, Width - 32, 34, 22);
        box.Text(text, 16, 42, Width - 32, height - 54, TextSize).Color = Tone.SecondText;
        return box;
    }

    protected override void OnEnabled() => idleAt = Pointer.Position;

    protected override void OnDisabled()
    {
        rested = 0;
        Hide();
    }

    /// <summary>Removes the tooltip. It's built anew each time, as high as its text in the current language.</summary>
    void Hide()
    {
        bubble?.Destroy();
        bubble = null;
    }
}
