namespace Zephra;

/// <summary>Hangs on something on some days only.</summary>
public sealed class Decoration : Component
{
    readonly Func<bool> isTime;

    /// <summary>It's there at Christmas, unless told when.</summary>
    Decoration(Func<bool>? isTime) => this.isTime = isTime ?? IsChristmas;

    static bool IsChristmas() => EventManager.GetEventType() == EVENT_TYPE.CHRISTMAS;

    /// <summary>It lies on the ribbon and, behind that, on the card, where it's flat enough for no light to peep out below.</summary>
    public static void SnowOnCard(SceneObject body, float cardTop, float cardWidth = 520, Func<bool>? isTime = null)
    {
        var snow = body.Picture("img_deco_popup_christmas", (Canvas.Width - cardWidth) / 2, cardTop - 10, cardWidth, 56).Owner;
        snow.SiblingIndex = body.Find("ui_popup")!.SiblingIndex + 1;
        snow.Add(new Decoration(isTime));
        body.Picture("img_deco_button_christmas", 158, cardTop - 43, 324, 36).Owner.Add(new Decoration(isTime));
    }

    public static void SnowOnButton(Button button, Func<bool>? isTime = null) =>
        button.Owner.Picture("img_deco_button_christmas", 6, -12, button.Owner.Width - 12, 38).Owner.Add(new Decoration(isTime));

    /// <summary>Snow and trees on the mill's island.</summary>
    public static void OnIsland(SceneObject on, float x, float y, float width, float height) =>
        on.Picture("img_island_christmas", x, y, width, height).Owner.Add(new Decoration(null));

    /// <summary>Along the card's lower edge.</summary>
    public static void EasterGrass(SceneObject body, float cardBottom, Func<bool> isTime) =>
        body.Picture("img_deco_popup_easter", 60, cardBottom - 84, 520, 84).Owner.Add(new Decoration(isTime));

    /// <summary>In the card's lower corners.</summary>
    static void ThanksgivingLeaves(SceneObject body, float cardBottom, Func<bool> isTime) =>
        body.Picture("img_deco_popup_thanksgivingday", 60, cardBottom - 62, 520, 72).Owner.Add(new Decoration(isTime));

    /// <summary>All that some holiday has on a card; what comes on the card later lies in front of it.</summary>
    public static void HolidayCard(SceneObject body, float cardTop, float cardBottom, Func<EVENT_TYPE> holiday)
    {
        SnowOnCard(body, cardTop, isTime: () => holiday() == EVENT_TYPE.CHRISTMAS);
        EasterGrass(body, cardBottom, () => holiday() == EVENT_TYPE.EASTER);
        ThanksgivingLeaves(body, cardBottom, () => holiday() == EVENT_TYPE.THANKSGIVINGDAY);
    }

    protected override void OnEnabled() => Refresh();

    /// <summary>For a popup that knows only when it's there what it's about.</summary>
    public static void RefreshAll(SceneObject popup)
    {
        foreach (var decoration in popup.All<Decoration>(withInactive: true)) decoration.Refresh();
    }

    void Refresh() => Get<Picture>()!.Enabled = isTime();
}
