/*
 * Builds its whole card in the constructor, one row of picture and caption for each entry of the
 * rules table. Closing it gives no answer value.
 */
namespace Zephra;

/// <summary>Explains the rules with three pictures.</summary>
public sealed class HowToPlayPopup : BasePopupHandler
{
    const float CardTop = 128, PictureWidth = 320, PictureHeight = 184, RowHeight = 262;

    static readonly (string Picture, string Text)[] rules =
    [
        ("img_howto_aim", "Hold to aim, let go to shoot."),
        ("img_howto_hit", "Every hit takes 1 off a brick's number."),
        ("img_howto_line", "Keep the bricks away from the line at the bottom."),
    ];

    public HowToPlayPopup()
    {
        var body = Look.Popup(this, _ => Answer());
        // The height grows with the table: three rules give 70 + 786 + 30 = 886.
        body.Card(CardTop, 70 + rules.Length * RowHeight + 30, "HOW TO PLAY");
        body.CloseButton(CardTop, _ => Answer());
        for (int i = 0; i < rules.Length; i++)
        {
            // Rows start at 204, 466 and 728. Picture, gap and text take 184 + 6 + 62 = 252 of
            // RowHeight, which leaves 10 between rows.
            float y = CardTop + 76 + i * RowHeight;
            body.Picture(rules[i].Picture, (Canvas.Width - PictureWidth) / 2, y, PictureWidth, PictureHeight);
            var text = body.Text(rules[i].Text, 86, y + PictureHeight + 6, 468, 62, 20);
            text.Style = text.Style with { Align = new(0.5f, 1) };
        }
    }

    public static Task Open() => Open<HowToPlayPopup>();
}
