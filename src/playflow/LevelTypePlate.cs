namespace Zephra;

/// <summary>A plate that hangs from a popup's ribbon and names the kind of the level. Ordinary levels have none.</summary>
public sealed class LevelTypePlate : Component
{
    const float Width = 140, Height = 48;

    readonly Picture face, badge;
    readonly Label text;

    /// <summary>Puts the plate on a popup's body, at this distance from the body's top.</summary>
    public LevelTypePlate(SceneObject body, float y)
    {
        var plate = body.Panel("btn_red_s", (Canvas.Width - Width) / 2, y, Width, Height);
        plate.Add(this);
        face = Get<Picture>()!;
        plate.Add(new Row(8) { FitWidth = true, MinSize = new(Width, Height), Padding = new(21, 7, 21, 13) });
        badge = plate.Picture("badge_hard", 0, 0, 28, 28);
        text = plate.Text("", 0, 0, 0, 28, 23);
        text.Owner.Add(new FitText());
    }

    /// <summary>Hides the plate if the look has no title.</summary>
    public void Show(LevelLook look)
    {
        Owner.Active = look.Title != "";
        if (!Owner.Active) return;
        face.Name = look.Face;
        badge.Name = look.Badge;
        badge.Owner.Active = look.Badge != null;
        text.Style = look.Tone.Letters(23);
        text.Say(look.Title);
    }
}
