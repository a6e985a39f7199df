using SkiaSharp;

namespace Zephra;

/// <summary>
/// An icon in the lobby for an event or offer that is on now: its picture, the remaining time or the player's progress, and a red dot for
/// news. The lobby updates all icons every second.
/// </summary>
public abstract class BaseIcon : Component
{
    const float Width = 122, Height = 128, Badge = 33;

    readonly Picture picture;
    readonly Label caption, news;

    protected BaseIcon(string sprite)
    {
        var icon = new SceneObject(GetType().Name, Width, Height);
        icon.Picture("fx_glow", 0, 4, Width, Width).Color = SKColors.White.WithAlpha(76);
        picture = icon.Picture(sprite, 16, 16, 90, 90);
        caption = AddCaption(icon, 13, 99);
        news = icon.Panel("ui_badge", 84, 12, Badge, Badge).Text("", 2, 0, Badge - 4, Badge - 3, 18);
        news.Color = SKColors.White;
        icon.Add(new Button(_ => Tap().Forget()));
        icon.Add(this);
        icon.Active = false;
    }

    /// <summary>Adds the small plate for the text below an icon's picture. The position is the plate's upper left corner.</summary>
    internal static Label AddCaption(SceneObject icon, float x, float y) =>
        icon.Panel("ui_pill", x, y, 96, 32).Text("", 6, 0, 84, 31, 17, Tone.Ink);

    /// <summary>Called when a tap on the icon has been handled, including the popup that it opened.</summary>
    internal Action? Returned { get; set; }

    public abstract bool CanActive();

    /// <summary>Opens the icon's popup or page. Completes when the player has come back, or is on the way to another page.</summary>
    public abstract Task OnClick();

    /// <summary>The text below the picture, in the player's language.</summary>
    protected virtual string Caption => "";

    /// <summary>The number on the red dot. 0 hides the dot.</summary>
    protected virtual int News => 0;

    /// <summary>The sprite of the icon's picture, or null if the picture never changes.</summary>
    protected virtual string? Picture => null;

    protected static string Countdown(TimeSpan left) => Timer.Format(left);

    public void SetActive(bool isActive) => Owner.Active = isActive;

    public virtual void Refresh()
    {
        if (Picture is { } sprite && sprite != picture.Name) picture.Name = sprite;
        Show(caption, Caption);
        Show(news, News > 0 ? $"{News}" : "");

        static void Show(Label label, string text)
        {
            label.Text = text;
            label.Owner.Parent!.Active = text != "";
        }
    }

    async Task Tap()
    {
        KzSoundHelper.Play("btn");
        if (CanActive()) await OnClick(); // the event or offer may have ended within the last second
        Returned?.Invoke();
    }
}
