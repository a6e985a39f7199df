namespace Zephra;

/// <summary>
/// Keeps the parts of a row in the order in which the player's language is read: an Arabic row begins at the right. It must be added after
/// the parts.
/// </summary>
public sealed class ReadingOrder : LocalizedComponent
{
    bool isTurned;

    protected override void Reload()
    {
        if (isTurned == (LocalizationHelper.Manager.GetLanguage() == DeviceLanguage.Arabic)) return;
        isTurned = !isTurned;
        foreach (var part in Owner.Children)
        {
            part.Offset = new(Owner.Width - part.Offset.X, part.Offset.Y);
            if (part.Get<Label>() is { Style: var style } label) label.Style = style with { Align = new(1 - style.Align.X, style.Align.Y) };
        }
    }
}
