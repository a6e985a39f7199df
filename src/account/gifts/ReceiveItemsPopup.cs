/*
 * Shows the waiting gifts as a list on a card and reports the player's choice. Open passes the
 * gifts as the popup's parameter, Fill builds the whole content from them, and Row adds one line
 * for each gift. Only the main button answers with true, and CustomYulfenHelper grants nothing on
 * any other answer.
 */
namespace Zephra;

/// <summary>Lists the gifts that wait for the player. Returns whether the player accepts them.</summary>
public sealed class ReceiveItemsPopup : BasePopupHandler<bool>
{
    /// <summary>The number of rows that are visible at once. The list scrolls if there are more.</summary>
    const int MaxRows = 4;

    const float RowHeight = 104, Middle = 585, HeightAround = 258;

    readonly SceneObject body;

    public ReceiveItemsPopup() => body = Look.Popup(this);

    public static Task<bool> Open(IReadOnlyList<ItemInfo> items) => Open<ReceiveItemsPopup>(items);

    protected override void Fill(object? param)
    {
        var items = Needed<IReadOnlyList<ItemInfo>>(param);
        // The card grows with the list around a fixed middle, up to MaxRows. Two gifts give a list
        // of 208, a height of 466 and a top of 352; six give 416, 674 and 248, and the rest is
        // reached by scrolling.
        float list = RowHeight * Math.Min(items.Count, MaxRows), height = HeightAround + list, top = Middle - height / 2;
        body.Clear();
        foreach (var (x, y, width, turn) in ((float, float, float, float)[])[(93, -165, 150, 8), (397, -173, 150, -8), (206, -217, 228, 0)])
            body.Picture("img_parcel", x, top + y, width, width * 0.92f).Owner.Rotation = turn;
        body.Card(top, height, "Receive Items");
        body.CloseButton(top, _ => Answer());
        var rows = new SceneObject("rows", 448, RowHeight * items.Count) { Pivot = new(0.5f, 1), Anchors = Anchors.TopCenter };
        body.Put(new("list") { new ScrollView(rows), new Clip(), rows }, 96, top + 88, 448, list);
        foreach (var (i, item) in items.Index()) Row(rows, item, RowHeight * i);
        body.MainButton("btnReceive", "receive", top + height - 160, _ => Answer(true));
    }

    static void Row(SceneObject rows, ItemInfo item, float y)
    {
        var row = rows.Panel("ui_row", 0, y, 448, 96);
        bool isCoins = item.itemId == "coin";
        var picture = row.Picture(isCoins ? "icon_ruby" : Presents.Describe(item.itemId!, "").Picture, 0, 0, 0, 0);
        picture.FitSize();
        // Brings the longer side to 62: a picture of 124 by 100 is scaled by 0.5. FitSize has to
        // come first, as the picture is created with width and height 0.
        picture.Owner.Scale = new(62 / Math.Max(picture.Owner.Width, picture.Owner.Height));
        picture.Owner.Offset = new(54, -45);
        row.Text("", 104, 14, 208, 38, 25, align: 0).Say(Phrase.Foreign(item.itemName ?? ""));
        row.Text(item.type ?? "", 104, 50, 220, 28, 18, align: 0).Color = Tone.SecondText;
        var count = row.Text("", 324, 20, 96, 52, 32, align: 1);
        count.SetNumber(item.itemCount);
        if (isCoins) count.Color = Tone.Ruby.Shade;
    }
}
