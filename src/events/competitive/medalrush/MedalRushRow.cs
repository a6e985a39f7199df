namespace Zephra;

/// <summary>The player's streak and the medal that it has earned, after a level.</summary>
public sealed class MedalRushRow(Picture badge, Label text, bool isShort) : Component
{
    const float ArrivalScale = 1.5f, ArrivalSeconds = 0.3f;

    /// <summary>Without a streak, a pale medal is to be won. A clear that began none doesn't count: the level was cleared before.</summary>
    public void Refresh(bool isClear)
    {
        int count = MedalRushManager.MedalRushCount;
        Owner.Active = MedalRushManager.CanPlayEvent() && !(isClear && count == 0);
        badge.Name = MedalRushManager.MedalPicture;
        badge.Color = badge.Color.WithAlpha(count > 0 ? (byte)255 : (byte)100);
        if (isShort) text.Text = $"×{count}";
        else text.Say(new("{0} in a row", count));
    }

    public void Show(bool isShow) => badge.Owner.Active = isShow;

    /// <summary>The medal lands.</summary>
    public Tween ShowAnimation()
    {
        Show(true);
        KzSoundHelper.PlayOnce("medal");
        badge.Owner.Scale = new(ArrivalScale);
        return badge.Owner.ScaleTo(1, MedalRushManager.MedalRushCount <= Medal.Count ? ArrivalSeconds : 0);
    }
}
