/*
 * Builds a tab's button from a face, an icon, a caption and a red dot, and restyles them whenever
 * the open tab changes. ToggleTabButton compares the open tab's index with the button's own; the
 * width and position methods use the same comparison, so that the row stays without gaps.
 * Subclasses can change the caption, the icon and the caption's size.
 */
using SkiaSharp;

namespace Zephra;

/// <summary>A button of the lobby's tab bar. The open tab's button is larger than the others.</summary>
public class TabButtonMainPage : TabButton
{
    const float Width = 120, Height = 112, ActiveWidth = 160, ActiveHeight = 132;

    static readonly SKColor restingCaption = new(0xFFC2C2C2);

    readonly TabFace face = new();
    readonly Picture imageIcon = new(default(string)) { TakesPointer = false };
    readonly Label textButton;

    public TabButtonMainPage(TabType type, TabSwiperType swiper)
    {
        // Must be set before Caption is read below, as the caption is derived from the type.
        TabType = type;
        TabSwiperType = swiper;
        GreysOut = false;
        var button = new SceneObject(type.Name, Width, Height) { face, new SceneObject("icon") { imageIcon } };
        imageIcon.Owner.Anchors = Anchors.TopCenter;
        textButton = button.Text(Caption, 0, 0, Width - 8, 34, 22);
        textButton.Owner.Anchors = Anchors.BottomCenter;
        goAlarm = button.Picture("ui_badge", 79, 11, 30, 30).Owner;
        goAlarm.Active = false;
        button.Add(this);
    }

    /// <summary>The red dot on the button.</summary>
    public SceneObject goAlarm { get; }

    public override TabSwiperType TabSwiperType { get; }
    public override TabType TabType { get; }

    /// <summary>
    /// Also read in the base constructor, so an override can't rely on fields that its own
    /// constructor body sets.
    /// </summary>
    protected virtual string Caption => TabType == CustomTabType.Rank ? "Ranking" : TabType == CustomTabType.Mode ? "Modes" : TabType.Name;
    protected virtual string Icon => $"icon_{TabType.Name.ToLowerInvariant()}";
    protected virtual float CaptionSize(bool isActive) => isActive ? 25 : 22;

    protected override float GetButtonWidth(int activeButtonIndex) => activeButtonIndex == Index ? ActiveWidth : Width;

    /// <summary>
    /// Buttons right of the open one shift by its extra 40 units. With tab 1 open, the five buttons
    /// start at 0, 120, 280, 400 and 520, and the row ends at 640.
    /// </summary>
    protected override float GetButtonPositionX(int activeButtonIndex) =>
        Width * Index + (activeButtonIndex < Index ? ActiveWidth - Width : 0);

    public override void OnClickTab()
    {
        base.OnClickTab();
        KzSoundHelper.Play("btn");
    }

    public override void ToggleTabButton(int activeButtonIndex)
    {
        base.ToggleTabButton(activeButtonIndex);
        bool isActive = activeButtonIndex == Index;
        // The open tab's button takes no taps, so its tab can't be opened again from here.
        Interactable = !isActive;
        Owner.Height = isActive ? ActiveHeight : Height;
        face.IsActive = isActive;
        // The sprite's name joins tab and state: Home gives icon_home_on or icon_home_off.
        imageIcon.Name = $"{Icon}_{(isActive ? "on" : "off")}";
        imageIcon.FitSize(isActive ? 1 : 0.72f);
        imageIcon.Owner.Offset = new(0, isActive ? -44 : -50);
        textButton.Style = isActive ? Tone.Ink.Letters(CaptionSize(true)) : new(CaptionSize(false)) { Color = restingCaption };
        textButton.Owner.Offset = new(0, isActive ? 25 : 20);
        textButton.Owner.Width = Owner.Width - 8;
    }
}
