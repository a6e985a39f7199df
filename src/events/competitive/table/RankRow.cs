namespace Zephra;

/// <summary>Animates the row that shows the player's place in a league after a level.</summary>
static class RankRow
{
    /// <summary>The steps in which the row bounces: the scale, and the seconds that it takes to reach it.</summary>
    static readonly (float Scale, float Seconds)[] bounce = [(1.1f, 0.1f), (0.9f, 0.1f), (1.05f, 0.1f), (0.95f, 0.1f), (1, 0.05f)];

    /// <summary>
    /// Counts from the old place to the new one while the row bounces. If the player has climbed, the row is lit up meanwhile.
    /// </summary>
    public static async Task Climb(SceneObject row, int from, int to, Action<int> show, CancellationToken leaving)
    {
        var board = row.Get<Picture>()!;
        if (to < from) board.Name = "img_board_yellow";
        if (to > 0) _ = Tween.Count(from, to, 0.2f, show).On(row);
        var sequence = new Sequence();
        foreach (var (scale, seconds) in bounce) sequence = sequence.Append(row.ScaleTo(scale, seconds));
        try
        {
            await sequence.On(row);
            await After.Seconds(0.1, leaving);
        }
        finally
        {
            board.Name = "ui_row";
        }
    }
}
