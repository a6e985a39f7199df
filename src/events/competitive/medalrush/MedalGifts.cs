namespace Zephra;

/// <summary>
/// Shows a medal and the gifts that it brings into the next level: extra balls with every medal, a rocket from silver on, and thunder with
/// gold.
/// </summary>
public sealed class MedalGifts : Component
{
    const float Pale = 0.55f, MedalShare = 0.8f, LitShare = 0.9f, MedalPlace = 48;

    /// <summary>The distance from a gift's middle to the end of its number, in canvas units.</summary>
    const float GiftEnd = 50;

    /// <summary>
    /// The gifts' pictures. `Place` is a picture's middle, as a share of the row's width; `Size` is a share of its height.
    /// </summary>
    static readonly (string Sprite, string Count, float Place, float Size)[] gifts =
        [("reward_booster_add5", "+5", 0.38f, 0.66f), ("icon_mission_8", "+1", 0.61f, 0.7f), ("icon_thunder", "", 0.835f, 0.7f)];

    readonly Picture background, medal;
    readonly SceneObject contents;
    readonly SceneObject[] parts;
    readonly Fade fade = new();

    public MedalGifts(SceneObject on, float x, float y, float width, float height)
    {
        background = on.Panel("ui_row", x, y, width, height).Get<Picture>()!;
        background.Owner.Add(this);
        contents = Owner.Put(new("contents") { fade }, 0, 0, width, height);
        medal = contents.Picture(MedalRushManager.GetMedalPicture(0), MedalPlace - height / 2, -3, height, height);
        parts = [.. gifts.Select(gift =>
        {
            var (part, side) = (contents.Put(new("gift"), width * gift.Place, height / 2 - 4, 0, 0), height * gift.Size);
            part.Picture(gift.Sprite, -side / 2, -side / 2, side, side);
            part.Text("", 0, 6, 50, 30, 20, Tone.Ink).Text = gift.Count;
            return part;
        })];
    }

    /// <summary>Shows the medal for a streak of this length, and the gifts that it brings.</summary>
    public void Show(int count, bool isLit, bool isPale = false)
    {
        medal.Name = MedalRushManager.GetMedalPicture(count);
        for (int i = 0; i < parts.Length; i++) parts[i].Active = i < count;
        Light(isLit);
        fade.Alpha = isPale ? Pale : 1;
    }

    /// <summary>Moves the medal and its gifts to the middle of the row, for a row that stands alone.</summary>
    public void Centre()
    {
        float end = parts.Last(part => part.Active).Offset.X + GiftEnd;
        contents.Offset = new(Owner.Width - end / 2, contents.Offset.Y);
    }

    public void Light(bool isLit)
    {
        background.Name = isLit ? "img_board_yellow" : "ui_row";
        medal.Owner.Scale = new(isLit ? LitShare : MedalShare);
    }
}
