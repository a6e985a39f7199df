namespace Zephra;

/// <summary>A picture that is only shown on certain days, such as snow at Christmas.</summary>
public sealed class Decoration : Component
{
    readonly Func<bool> isTime;

    /// <summary>Shows the picture under this condition or, without one, at Christmas.</summary>
    Decoration(Func<bool>? isTime) => this.isTime = isTime ?? IsChristmas;

    static bool IsChristmas() => EventManager.GetEventType() == EVENT_TYPE.CHRISTMAS;

    /// <summary>
    /// Puts snow on the card's ribbon, and snow with lights on the card's upper edge, behind the ribbon. The picture with the lights is so
    /// low that none of them hangs out below the ribbon.
    /// </summary>
    public static void SnowOnCard(SceneObject body, float cardTop, float cardWidth = 520, Func<bool>? isTime = null)
    {
        var snow = body.Picture("img_deco_popup_christmas", (Canvas.Width - cardWidth) / 2, cardTop - 10, cardWidth, 56).Owner;
        snow.SiblingIndex = body.Find("ui_popup")!.SiblingIndex + 1;
        snow.Add(new Decoration(isTime));
        body.Picture("img_deco_button_christmas", 158, cardTop - 43, 324, 36).Owner.Add(new Decoration(isTime));
    }

    public static void SnowOnButton(Button button, Func<bool>? isTime = null) =>
        button.Owner.Picture("img_deco_button_christmas", 6, -12, button.Owner.Width - 12, 38).Owner.Add(new Decoration(isTime));

    /// <summary>Adds snow and trees to the windmill's island at Christmas.</summary>
    public static void OnIsland(SceneObject on, float x, float y, float width, float height) =>
        on.Picture("img_island_christmas", x, y, width, height).Owner.Add(new Decoration(null));

    /// <summary>Lays grass along the card's lower edge.</summary>
    public static void EasterGrass(SceneObject body, float cardBottom, Func<bool> isTime) =>
        body.Picture("img_deco_popup_easter", 60, cardBottom - 84, 520, 84).Owner.Add(new Decoration(isTime));

    /// <summary>Lays leaves into the card's lower corners.</summary>
    static void ThanksgivingLeaves(SceneObject body, float cardBottom, Func<bool> isTime) =>
        body.Picture("img_deco_popup_thanksgivingday", 60, cardBottom - 62, 520, 72).Owner.Add(new Decoration(isTime));

    /// <summary>Puts the decoration of the present holiday on a card. Whatever is added to the card later is in front of it.</summary>
    public static void HolidayCard(SceneObject body, float cardTop, float cardBottom, Func<EVENT_TYPE> holiday)
    {
        SnowOnCard(body, cardTop, isTime: () => holiday() == EVENT_TYPE.CHRISTMAS);
        EasterGrass(body, cardBottom, () => holiday() == EVENT_TYPE.EASTER);
        ThanksgivingLeaves(body, cardBottom, () => holiday() == EVENT_TYPE.THANKSGIVINGDAY);
    }

    protected override void OnEnabled() => Refresh();

    /// <summary>Updates all decorations on a popup. Needed by popups that only know their event once they're open.</summary>
    public static void RefreshAll(SceneObject popup)
    {
        foreach (var decoration in popup.All<Decoration>(withInactive: true)) decoration.Refresh();
    }

    void Refresh() => Get<Picture>()!.Enabled = isTime();
}
