using SkiaSharp;

namespace Zephra;

/// <summary>The ground along the lower edge of an event's page, as wide as the window. Only some events have one.</summary>
public sealed class EventGround : Drawable
{
    Sprite? sprite;

    public EventGround() => TakesPointer = false;

    public void Show(EventInfo info) => sprite = info.Type is EVENT_TYPE.EASTER or EVENT_TYPE.THANKSGIVINGDAY or EVENT_TYPE.CHRISTMAS
        ? Sprites.Find(info.Picture("img_deco_page"))
        : null;

    protected override void Draw(SKCanvas canvas, SKRect box)
    {
        if (sprite == null) return;
        var window = canvas.LocalClipBounds;
        float bottom = Math.Max(box.Bottom, window.Bottom), left = box.Left;
        while (left > window.Left) left -= box.Width;
        for (; left < window.Right; left += box.Width) sprite.Draw(canvas, new(left, bottom - sprite.Height, left + box.Width, bottom));
    }
}
