namespace Zephra;

/// <summary>The button of a helper or a booster: its picture, and below that its price, its count, or that it's free.</summary>
public sealed class ItemButton : Component
{
    const float Height = 100, PictureSize = 73, GlyphSize = 56;
    const float PulseScale = 1.05f, PulseSeconds = 0.3f;

    readonly Picture face;
    readonly SceneObject cost, count, free;
    readonly Label costText, countText;

    /// <summary>
    /// Adds the button to a bar, with its centre at this x coordinate. `iconPlace` is the distance from the button's upper edge to the
    /// icon's centre.
    /// </summary>
    public ItemButton(SceneObject bar, string name, string icon, float x, float width = 96, float iconPlace = 38)
    {
        var button = bar.Panel("btn_item", x - width / 2, 0, width, Height);
        button.Name = name;
        button.Add(this);
        face = Get<Picture>()!;
        Button = button.Add(new Button { CostsSomething = true });
        float middle = width / 2, iconSize = icon.StartsWith("ic_") ? GlyphSize : PictureSize;
        button.Picture(icon, middle - iconSize / 2, iconPlace - iconSize / 2, iconSize, iconSize);

        cost = Foot("cost", 76);
        cost.Picture("icon_ruby", 3, 1.7f, 25.6f, 25.6f);
        costText = cost.Text("", 24, 0, 50, 29, 19, Tone.Dusk);
        count = Foot("count", 56);
        countText = count.Text("", 0, 0, 56, 29, 19, Tone.Dusk);
        free = Foot("free", 76);
        free.Text("FREE", 6, 0, 64, 29, 19, Tone.Leaf);

        SceneObject Foot(string name, float width)
        {
            var foot = button.Panel("ui_pill", middle - width / 2, 66, width, 30);
            foot.Name = name;
            foot.Active = false;
            return foot;
        }
    }

    public Button Button { get; }

    public void ShowCost(int rubies)
    {
        costText.SetNumber(rubies);
        ShowFoot(cost);
    }

    public void ShowCount(int owned)
    {
        countText.Text = owned == InventoryItem.Infinite ? "∞" : $"x{owned}";
        ShowFoot(count);
    }

    public void ShowFree() => ShowFoot(free);

    public void ShowNothing() => ShowFoot(null);

    void ShowFoot(SceneObject? shown)
    {
        foreach (var foot in (ReadOnlySpan<SceneObject>)[cost, count, free]) foot.Active = foot == shown;
    }

    /// <summary>Whether the button glows and pulses, so that the player notices it.</summary>
    public bool IsAdvised
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            face.Name = value ? "btn_item_on" : "btn_item";
            if (value)
            {
                Owner.ScaleTo(PulseScale, PulseSeconds).BackAndForth().Id(this);
                return;
            }
            Tween.Kill(this);
            Owner.Scale = new(1);
        }
    }
}
