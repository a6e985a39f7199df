/*
 * Lays rewards out from left to right, with an optional ball last and without a count. The width
 * is computed from the same spacing, so a row can be placed before it is drawn.
 */
namespace Zephra;

/// <summary>Shows rewards side by side, each in a panel of its own.</summary>
static class PrizeWells
{
    public const float Side = 60;

    /// <summary>
    /// Measured between left edges, which leaves a gap of 5: three panels take 3 * 65 - 5 = 190.
    /// </summary>
    const float Interval = 65;

    /// <summary>Returns the width of all panels together, in canvas units.</summary>
    public static float GetWidth(IReadOnlyList<RewardInfo> rewards, StarQuestInfo? ball) =>
        (rewards.Count + (ball == null ? 0 : 1)) * Interval - (Interval - Side);

    extension(SceneObject on)
    {
        public void Prizes(float x, float y, IEnumerable<RewardInfo> rewards, StarQuestInfo? ball = null)
        {
            foreach (var reward in rewards)
            {
                var well = on.Prize(x, y, reward.Picture, reward.IsCoins ? 40 : 48);
                well.Text("", 4, 34, Side - 8, 32, 19, Tone.Ink, align: 1).Text = $"{reward.count}";
                x += Interval;
            }
            // The loop has left x one interval past the last reward, so the ball takes the next
            // free place.
            if (ball != null) on.Prize(x, y, ball.Picture, 44);
        }

        SceneObject Prize(float x, float y, string sprite, float size)
        {
            var well = on.Panel("ui_well", x, y, Side, Side);
            well.Picture(sprite, (Side - size) / 2 - 1, 2, size, size);
            return well;
        }
    }
}
