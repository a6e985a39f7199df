using System.Numerics;

namespace Zephra;

/// <summary>Shows that the player has got all balls: they drop onto a heap in the clouds.</summary>
public sealed class AllBallRewardPopup : BasePopupHandler
{
    /// <summary>
    /// The lowest row has at least this number of balls, and more if the heap would be too small for all balls. Each row has one ball less
    /// than the row below.
    /// </summary>
    const int WidestRow = 6;

    const float BallSize = 106, BallWidth = 80, RowHeight = 73, LowestRow = 734;

    const float DropHeight = 700, DropSeconds = 0.35f;

    /// <summary>The time after which the next ball begins to fall.</summary>
    const float DropIntervalSeconds = 0.04f;

    readonly Celebration celebration;

    public AllBallRewardPopup()
    {
        var body = Look.Popup(this);
        body.Light(new(0xFFE078BE), new(0xFFFFD2A0), 510, 1.21f, hasRays: false);
        celebration = new(body, 320, 510, 1178);
        body.Picture("ui_ribbon_gold", 60, 146, 520, 110);
        body.Text("ALL YOURS!", 130, 158, 380, 60, 46, Tone.Gold);
        body.Picture("img_cloud", -31, 704, 346, 173);
        body.Picture("img_cloud", 327, 704, 346, 173).Owner.Scale = new(-1, 1);
        body.Picture("img_cloud", 171, 730, 302, 151);
        Heap(body, [.. Root.Data.starQuest.Pictures]);
        body.Sparks((190, 380, 29), (452, 372, 35), (108, 560, 26), (540, 488, 26), (320, 300, 22));
        body.MainButton("btnOk", "OK", 938, _ => Answer());
    }

    public static Task Open() => Open<AllBallRewardPopup>();

    protected override void Fill(object? param) => celebration.Show(true);

    protected override bool IsDestroyAfterClose => true;
    protected override string EnterSound => "questball";

    /// <summary>Builds the heap of balls. Lower rows are in front of higher ones.</summary>
    static void Heap(SceneObject body, string[] balls)
    {
        var heap = body.Put(new("heap"), 0, 0, Canvas.Width, Canvas.Height);
        int widest = WidestRow;
        while (widest * (widest + 1) / 2 < balls.Length) widest++;
        float scale = (float)WidestRow / widest;
        for (int i = 0, row = 0, place = 0; i < balls.Length; i++)
        {
            int inRow = widest - row;
            float x = 320 + (place - (inRow - 1) / 2f) * BallWidth * scale, y = LowestRow - row * RowHeight * scale,
                size = BallSize * scale;
            var ball = heap.Picture(balls[i], x - size / 2, y - size / 2, size, size).Owner;
            ball.SiblingIndex = place;
            var rest = ball.Offset;
            ball.Offset += new Vector2(0, DropHeight);
            ball.OffsetTo(rest, DropSeconds).Ease(Ease.InQuad).After(i * DropIntervalSeconds);
            if (++place == inRow)
            {
                row++;
                place = 0;
            }
        }
    }
}
