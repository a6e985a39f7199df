namespace Zephra;

/// <summary>Shows the player's streak and its medal after a level.</summary>
public sealed class MedalRushRow(Picture badge, Label text, bool isShort) : Component
{
    const float ArrivalScale = 1.5f, ArrivalSeconds = 0.3f;

    /// <summary>
    /// Shows the medal of the player's streak. Without a streak it's a pale medal that could be won. After a clear without a streak the row
    /// is hidden: the level had been cleared before, so it didn't count.
    /// </summary>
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

    /// <summary>Lets the medal land on the row. If the streak is too long to win another one, the medal is there at once.</summary>
    public Tween ShowAnimation()
    {
        Show(true);
        KzSoundHelper.PlayOnce("medal");
        badge.Owner.Scale = new(ArrivalScale);
        return badge.Owner.ScaleTo(1, MedalRushManager.MedalRushCount <= Medal.Count ? ArrivalSeconds : 0);
    }
}
