namespace Zephra;

/// <summary>
/// Mirrors a row for languages that are read from right to left: an Arabic row begins on the right. Add it after the row's parts.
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
