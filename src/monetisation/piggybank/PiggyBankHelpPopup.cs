/*
 * Builds a static card once, in the constructor: one row for each kind of level, then a panel
 * about the golden bank. The limits and the rubies per star come from PiggyBankManager, so the
 * texts follow the rules of the bank itself. Nothing is refreshed when the popup opens, and a tap
 * on the close button answers it.
 */
namespace Zephra;

/// <summary>Explains how many rubies a star brings in each kind of level, and that the player has to buy them.</summary>
public sealed class PiggyBankHelpPopup : BasePopupHandler
{
    /// <summary>
    /// The rows begin at 378, 456, 534, 612 and 690, so the last one ends at 760, above the golden
    /// panel at 784. A sixth row would overlap that panel.
    /// </summary>
    const float CardTop = 232, RowTop = 378, RowHeight = 70, RowInterval = 78;

    /// <summary>How the kinds of levels are shown, in the order of <see cref="PiggyBankCollectPlace"/>.</summary>
    static readonly (string Picture, float Size, string Name)[] places =
    [
        ("btn_level", 50, "Level"), ("btn_level_hard", 50, "Hard level"), ("btn_level_superhard", 50, "Super hard level"),
        ("img_trophy_s", 58, "Golden cup"), ("icon_extremelevel", 58, "Extreme level"),
    ];

    public PiggyBankHelpPopup()
    {
        var body = Look.Popup(this, _ => Answer());
        body.Card(CardTop, 668, "PIGGY BANK", tone: Tone.Pink);
        body.CloseButton(CardTop, _ => Answer());
        body.Text("", 96, 302, 448, 70, 21).Say(
            new("From {0} rubies on, you can buy the bank.\nEvery new star brings:", PiggyBankManager.MinCoin));
        // The index becomes the enum value, so a new kind of level needs an entry at the same
        // position in places.
        for (int i = 0; i < places.Length; i++) AddPlace(body, (PiggyBankCollectPlace)i, RowTop + i * RowInterval);
        var golden = body.Panel("img_board_yellow", 96, 784, 448, 76);
        golden.Picture("icon_premiumpiggy_2", 9, 1, 69, 69);
        golden.Text("", 90, 4, 346, 64, 20, align: 0).Say(new(
            "<color=#8F4A00>With the premium pass\nit holds {0} instead of {1}</color>",
            PiggyBankManager.GoldenPiggyMaxCoin, PiggyBankManager.OriginalMaxCoin));
        golden.Add(new ReadingOrder());
    }

    static void AddPlace(SceneObject body, PiggyBankCollectPlace place, float y)
    {
        var (picture, size, name) = places[(int)place];
        var row = body.Panel("ui_well", 96, y, 448, RowHeight);
        // Centres pictures of different sizes on x = 42: one of 50 begins at 17, one of 58 at 13.
        row.Picture(picture, 42 - size / 2, (RowHeight - size) / 2, size, size);
        row.Text(name, 84, 0, 216, RowHeight, 22, align: 0);
        row.Picture("img_star_on", 310, 16, 37, 37);
        row.Picture("icon_ruby", 345, 16, 37, 37);
        var count = row.Text("", 385, 0, 56, RowHeight, 26, align: 0);
        count.Text = $"x{PiggyBankManager.GetRubyCount(place)}";
        count.Color = Tone.Ruby.Shade;
        row.Add(new ReadingOrder());
    }

    public static Task Open() => Open<PiggyBankHelpPopup>();
}
