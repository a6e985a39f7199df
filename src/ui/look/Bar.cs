namespace Zephra;

/// <summary>A bar that is partly filled, with a text that says how much.</summary>
public sealed class Bar(SceneObject fill, Label label) : Component
{
    const float Inset = 4.5f;

    /// <summary>The length of the shortest fill, in relation to the fill's height. At this length, it still has two round ends.</summary>
    const float MinLength = 1.2f;

    public Label Label => label;

    /// <summary>The filled share of the bar, from 0 to 1.</summary>
    public float Rate
    {
        get;
        set
        {
            field = Math.Clamp(value, 0, 1);
            fill.Active = field > 0;
            float height = Owner.Height - 2 * Inset - 2, width = (Owner.Width - 2 * Inset) * field;
            Owner.Put(fill, Inset, Inset, Math.Max(height * MinLength, width), height);
        }
    }
}
