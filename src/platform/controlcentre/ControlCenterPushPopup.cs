/*
 * Builds one card for both kinds of message in the constructor, and Fill then adapts it to the
 * message passed to Open. With a gift, Fill shows the rays, the parcel and the well with icon and
 * amount, and Land starts the parcel's animation. Without one, these are hidden and the
 * description takes the well's place. However it's closed, the answer is true, upon which
 * ControlCenter marks the message as used.
 */
using System.Numerics;

namespace Zephra;

/// <summary>Shows a message from the studio. If it brings a gift, a parcel lands above the card on a parachute.</summary>
public sealed class ControlCenterPushPopup : BasePopupHandler<bool>
{
    const float CardTop = 338, IconSize = 144;

    const float LandingHeight = 480, LandingSeconds = 0.8f, SwingDegrees = 4, SwingSeconds = 1.5f;

    readonly SceneObject parcel, rays;
    readonly Label title, textCount, textDesc;
    readonly Picture iconItem;

    public ControlCenterPushPopup()
    {
        var body = Look.Popup(this);
        rays = Celebration.Rays(body, 320, 200, 1075);
        _ = new CoinBar(body.Counter("icon_ruby", 436, 28));
        parcel = body.Put(new("parcel"), 320, 92, 0, 0);
        parcel.Picture("img_parcel", -147, -20, 294, 270);
        title = body.Card(CardTop, 516, "", 35, tone: Tone.Gold);
        body.CloseButton(CardTop, _ => Answer());
        var well = body.Panel("ui_well", 96, 420, 448, 168);
        // Half the size is subtracted to centre the icon on (108, 83) in the well.
        iconItem = well.Picture("icon_thunder", 108 - IconSize / 2, 83 - IconSize / 2, IconSize, IconSize);
        textCount = well.Text("", 190, 12, 246, 144, 32, align: 0);
        textDesc = body.Text("", 96, 594, 448, 92, 24);
        body.MainButton("btnOk", "OK", 694, _ => Answer());
    }

    /// <summary>Shows a message. Returns whether the player has seen it.</summary>
    public static Task<bool> Open(ControlCenter.Msg msg) => Open<ControlCenterPushPopup>(msg);

    /// <summary>Always answers true: however the player closes the popup, they have seen the message.</summary>
    protected override void ClosePopup(bool _ = true) => base.ClosePopup(true);

    protected override void Fill(object? param)
    {
        var msg = Needed<ControlCenter.Msg>(param);
        bool isPresent = msg.IsPresent;
        Phrase usualTitle = isPresent ? "A GIFT FOR YOU!" : "WHAT'S NEW?";
        title.Say(string.IsNullOrEmpty(msg.title) ? usualTitle : Phrase.Foreign(msg.title));
        textDesc.Say(Phrase.Foreign(msg.desc ?? ""));
        rays.Active = parcel.Active = iconItem.Owner.Parent!.Active = isPresent;
        // Without a gift the text begins at 420, the top of the hidden well. Both layouts end at
        // the same height: 594 + 92 = 420 + 266 = 686.
        textDesc.Owner.Parent!.Put(textDesc.Owner, 96, isPresent ? 594 : 420, 448, isPresent ? 92 : 266);
        if (!isPresent) return;
        var (picture, text) = Presents.Describe(msg.item!, msg.amount ?? "");
        iconItem.Name = picture;
        iconItem.FitSize();
        // Scales by the longer side, which keeps the proportions: 288 by 144 becomes 144 by 72.
        iconItem.Owner.Size *= IconSize / Math.Max(iconItem.Owner.Width, iconItem.Owner.Height);
        textCount.Say(text);
        Land();
    }

    void Land()
    {
        // The resting place must be read before the offset is changed, as the animation leads back
        // to it.
        var place = parcel.Offset;
        parcel.Offset += new Vector2(0, LandingHeight);
        parcel.OffsetTo(place, LandingSeconds).Ease(Ease.OutCubic);
        parcel.Rotation = -SwingDegrees;
        parcel.TurnTo(SwingDegrees, SwingSeconds).Ease(Ease.InOutSine).BackAndForth();
    }
}
