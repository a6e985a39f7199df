using SkiaSharp;

namespace Zephra;

/// <summary>A panel that covers the lower part of the log's tab until it's closed.</summary>
abstract class LogPanel : Component
{
    public const float Top = 876, Width = 660, Height = 374;

    protected static readonly SKColor Dark = new(0xFF333333);

    protected LogPanel(SceneObject view, string name)
    {
        var box = view.Put(new(name), PadLook.Margin, Top, Width, Height);
        box.Active = false;
        box.Add(this);
    }

    protected void AddCloseButton(Action closed) => Owner.PictureButton("btnClosePanel", "ic_close", Width - 42, 12, 30, 30, _ =>
    {
        Owner.Active = false;
        closed();
    });
}
