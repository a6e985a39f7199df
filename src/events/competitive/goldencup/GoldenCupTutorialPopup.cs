using System.Numerics;

namespace Zephra;

/// <summary>Points at the icon that leads from the lobby to the cup. The popup closes when the player taps the icon.</summary>
public sealed class GoldenCupTutorialPopup : BasePopupHandler
{
    const float IconSide = 96;

    /// <summary>Where the icon usually is, in canvas units from the middle of the lobby.</summary>
    static readonly Vector2 usualPlace = new(-245, 50);

    readonly SceneObject tutorial;

    public GoldenCupTutorialPopup()
    {
        tutorial = Look.Popup(this).Put(new("tutorial"), 0, 0, 0, 0);
        Celebration.Rays(tutorial, 0, 0, 317);
        tutorial.Picture("fx_glow", -109, -109, 218, 218);
        var icon = tutorial.PictureButton(nameof(IconGoldenCup), "icon_goldencup", -IconSide / 2, -IconSide / 2, IconSide, IconSide,
            _ => Answer()).Owner;
        var caption = BaseIcon.AddCaption(icon, 0, 83);
        caption.Owner.Add(new Timer(caption)).CountDown(GoldenCupManager.GetRemainTime, finishText: "FINISHED!");
        tutorial.Picture("img_hand", 68, -44, 80, 96).Owner.Rotation = 80;
        tutorial.Bubble(101, 75, 420, 122, 137, -1).Text("The golden cup is open!\nTap here and play for it.", 16, 14, 388, 90, 24);
    }

    public override bool KeepsView => true;
    protected override bool IsDestroyAfterClose => true;

    /// <summary>Opens the popup. `icon` is the icon's position, in canvas units from the middle of the lobby.</summary>
    public static Task Open(Vector2 icon) => Open<GoldenCupTutorialPopup>(icon);

    protected override void Fill(object? param)
    {
        GoldenCupManager.DidShowTutorial = true;
        tutorial.Offset += (param as Vector2? ?? usualPlace) + new Vector2(Canvas.Width, -Canvas.Height) / 2;
    }

    /// <summary>Escape does the same as a tap on the icon: there's no other way on.</summary>
    public override void OnEscape() => Answer();
}
