namespace Zephra;

/// The medal that the player's streak has earned.
public sealed class IconMedalRush(Picture badge, Label? text = null) : Component
{
    const float ArrivalScale = 1.5f, ArrivalSeconds = 0.3f;

    /// From here on the streak earns nothing new.
    const int EnoughMedals = 4;

    static readonly string[] medals = ["image_medal_bronze", "image_medal_silver", "image_medal_gold"];

    public void Show(bool isShow) => badge.Owner.Active = isShow;

    /// Without a streak there's a pale medal to be won.
    public void SetSprite()
    {
        int count = MedalRushManager.MedalRushCount;
        badge.Name = medals[Math.Clamp(count - 1, 0, 2)];
        badge.Color = badge.Color.WithAlpha(count > 0 ? (byte)255 : (byte)100);
        text?.Text = string.Format(LocalizationHelper.GetString("{0} in a row"), count);
    }

    /// The medal lands.
    public Tween ShowAnimation()
    {
        SetSprite();
        Show(true);
        KzSoundHelper.PlayOnce("medal");
        badge.Owner.Scale = new(ArrivalScale);
        return badge.Owner.ScaleTo(1, MedalRushManager.MedalRushCount < EnoughMedals ? ArrivalSeconds : 0);
    }

    public void OnClick() => PopupManager.Show("MedalRushPopup");
}
