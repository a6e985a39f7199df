namespace Zephra;

/// A new ranking has begun, and these are its prizes.
public sealed class StarLeagueAlarmPopup : BasePopupHandler
{
    const float CardTop = 296;

    /// What the first three win, on their steps.
    static readonly (int Rank, string Sprite, float X, float Y, float Width)[] steps =
        [(2, "img_coin_shop_50", 154, 469, 95), (3, "img_coin_shop_50", 396, 494, 84), (1, "img_coin_shop_150", 269, 434, 102)];

    public StarLeagueAlarmPopup()
    {
        var body = Look.Popup(this, _ => Answer());
        Celebration.Rays(body, 320, 180, 1024);
        body.Picture(LeagueLook.Star.Emblem, 190, 14, 260, 280);
        body.Card(CardTop, 660, LeagueLook.Star.Title);
        body.Text("Collect stars and get great rewards!", 84, 368, 472, 42, 22);
        body.Picture("img_starleague_prizes", 96, 408, 448, 258);
        foreach (var (rank, sprite, x, y, width) in steps)
        {
            body.Picture(sprite, x, y, width, width * 0.844f);
            body.Panel("ui_pill", x + width / 2 - 40, y + width * 0.56f, 80, 32).Text("", 6, 0, 68, 31, 20, Tone.Ink)
                .SetNumber(StarLeagueManager.rewardList[rank - 1].Count);
        }
        Prize(96, "4 – 6", "icon_hammer", 4);
        Prize(326, "7 – 10", "icon_thunder", 7);
        body.MainButton("btnContinue", "CONTINUE", 786, _ => Answer());

        void Prize(float x, string places, string sprite, int rank)
        {
            var well = body.Panel("ui_well", x, 678, 218, 76);
            var range = well.Text("", 8, 16, 100, 44, 25);
            range.Color = Tone.SecondText;
            range.Text = places;
            well.Picture(sprite, 103, 9, 58, 58);
            well.Text("", 164, 16, 50, 44, 23, align: 0).Text = $"x{StarLeagueManager.rewardList[rank - 1].Count}";
        }
    }

    protected override bool IsDestroyAfterClose => true;

    public static Task Open() => Open<StarLeagueAlarmPopup>();
}
