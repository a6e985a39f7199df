namespace Zephra;

/// <summary>
/// Explains a helper: on the level that lets the player try it for nothing, or when he first wants to use it. Then it says what that costs,
/// and answers whether he still wants to.
/// </summary>
public abstract class ItemTutorialPopup : BasePopupHandler<bool>
{
    const float ButtonTop = 698, ButtonHeight = 108;

    readonly SceneObject btnOk, btnUse, ruby;
    readonly Label cost;

    protected ItemTutorialPopup(string title, string picture, string text)
    {
        var body = Look.Popup(this, _ => Answer());
        body.Card(300, 546, title);
        body.CloseButton(300, _ => Answer());
        body.Picture(picture, 120, 380, 400, 230);
        body.Text(text, 96, 612, 448, 72, 24);
        btnOk = body.MainButton("btnOk", "OK", ButtonTop, _ => Answer(), ButtonHeight).Owner;
        btnUse = body.PictureButton("btnUse", "btn_green_long", 146, ButtonTop, 348, ButtonHeight, _ => Answer(true)).Owner;
        btnUse.Text("USE", 18, 8, 192, 78, 39, Tone.Leaf);
        var pill = btnUse.Panel("ui_pill", 218, 26, 104, 42);
        ruby = pill.Picture("icon_ruby", 9, 2.5f, 36, 36).Owner;
        cost = pill.Text("", 0, 0, 0, 0, 24, Tone.Ink);
    }

    public static Task<bool> Open<T>(ItemHandler? wanted = null) where T : ItemTutorialPopup, new() =>
        Open<T>(popup => popup.Ask(wanted));

    /// <summary>The player decides about the board behind it.</summary>
    public override bool KeepsView => btnUse.Active;

    protected override bool IsDestroyAfterClose => true;

    void Ask(ItemHandler? wanted)
    {
        (btnOk.Active, btnUse.Active) = (wanted == null, wanted != null);
        if (wanted == null) return;
        int owned = Wallet.GetItemCount(wanted.ShopID);
        ruby.Active = owned == 0;
        cost.Text = owned == 0 ? $"{wanted.Price}" : ItemButton.CountOf(owned);
        cost.Owner.Parent!.Put(cost.Owner, owned == 0 ? 42 : 10, 0, owned == 0 ? 56 : 84, 41);
    }
}

public sealed class HammerTutorialPopup() : ItemTutorialPopup("HAMMER", "img_tutorial_hammer", Text)
{
    public const string Text = "Breaks the whole lowest row.";
}

public sealed class LaserBallTutorialPopup() : ItemTutorialPopup("LASER", "img_tutorial_laser", Text)
{
    public const string Text = "For one shot, every hit strikes the whole row and column.";
}

public sealed class DoubleBallTutorialPopup() : ItemTutorialPopup("DOUBLE BALL", "img_tutorial_double", Text)
{
    public const string Text = "For one shot, every ball has a twin that flies the mirrored way.";
}

public sealed class ThunderTutorialPopup() : ItemTutorialPopup("THUNDER", "img_tutorial_thunder", Text)
{
    public const string Text = "Takes almost a third of their life from all blocks you see.";
}
