/*
 * Lays out a card with four numbered rows, each with pictures on the left and a sentence on the
 * right. The constructor builds it all through the local function Rule, and the content doesn't
 * depend on the season or the player.
 */
namespace Zephra;

/// <summary>Explains the golden cup's four rules.</summary>
public sealed class GoldenCupHelpPopup : BasePopupHandler
{
    const float CardTop = 292;

    public GoldenCupHelpPopup()
    {
        var body = Look.Popup(this, _ => Answer());
        Celebration.Rays(body, 320, 190, 900);
        body.Card(CardTop, 616, LeagueLook.Cup.Title, tone: Tone.Gold);
        body.Picture("img_trophy_s", 172, 112, 159, 159);
        body.Picture("cha_basic", 304, 103, 163, 174);
        body.CloseButton(CardTop, _ => Answer());
        Rule(1, "Every round you\nclear wins a trophy.", ("icon_mission_0", 1, 14, 65), ("img_trophy_s", 56, 13, 61));
        Rule(2, "Ten players share a table.\nMost trophies lead.", ("img_avatar_02", 10, 25, 45), ("img_avatar_07", 62, 25, 45),
            ("img_avatar_01", 29, 10, 58));
        Rule(3, "Equal trophies? The\nfaster one leads.", ("image_medal_gold", 1, 6, 75), ("ic_clock", 69, 33, 32));
        Rule(4, "When time is up, the\nbest take their prizes.", ("img_coin_shop_150", 11, 4, 95));

        // The number sets both the row's position and its badge. Picture positions are relative to
        // the well, and Size is the width.
        void Rule(int number, string text, params ReadOnlySpan<(string Sprite, float X, float Y, float Size)> pictures)
        {
            // Rows are 114 high and 124 apart: the first begins at 376, and the fourth ends at
            // 862, above the card's lower edge at 908.
            var row = body.Panel("ui_row", 96, 252 + 124 * number, 448, 114);
            var well = row.Panel("ui_well", 10, 10, 116, 88);
            foreach (var (sprite, x, y, size) in pictures)
            {
                // The pill extends 7 beyond the icon on each side, so the clock's 32 becomes 46.
                if (sprite.StartsWith("ic_")) well.Panel("ui_pill", x - 7, y - 7, size + 14, size + 14);
                var shape = Sprites.Find(sprite)!;
                well.Picture(sprite, x, y, size, size * shape.Height / shape.Width);
            }
            row.Text(text, 142, 20, 296, 70, 21, align: 0);
            row.Panel("ui_badge", -5, -5, 35, 35).Text("", 2, 0, 31, 32, 19, Tone.Vermilion).SetNumber(number);
            row.Add(new ReadingOrder());
        }
    }

    public static Task Open() => Open<GoldenCupHelpPopup>();
}
