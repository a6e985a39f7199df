namespace Zephra;

/// <summary>Shows the player's progress towards the next level that brings rubies, and how many it brings.</summary>
public sealed class NextPrize : Component
{
    /// <summary>Up to level 20, every level whose number is a multiple of this brings rubies.</summary>
    const int FirstStretch = 10;

    /// <summary>After level 20, every level whose number is a multiple of this brings rubies.</summary>
    const int LaterStretch = 20;

    /// <summary>The number of rubies shown if the pack has no further level that brings any.</summary>
    const int LastReward = 40;

    /// <summary>How much of the bar fills in a second: 1 is the whole bar.</summary>
    const float BarSpeed = 1;

    readonly SceneObject prize, farewell;
    readonly Label rubyCount;
    readonly Bar rewardProgress;
    int done, levelCount;

    public NextPrize(SceneObject on, float x, float y)
    {
        on.Panel("ui_well", x, y, 448, 116).Add(this);
        prize = Owner.Put(new("prize"), 0, 0, 448, 116);
        prize.Text("Next prize", 28, 8, 190, 34, 22, align: 0).Color = Tone.SecondText;
        prize.Picture("icon_ruby", 232, 7, 36, 36);
        rubyCount = prize.Text("", 271, 7, 80, 36, 26, align: 0);
        rubyCount.Color = Tone.Ruby.Shade;
        rewardProgress = prize.Bar(26, 50, 336, 42, "ui_bar_fill_aqua");
        prize.Picture("chest_bottom_free", 334, -4, 112, 112);
        prize.Picture("chest_top_free", 334, -4, 112, 112);
        var text = Owner.Text("More levels are coming!", 20, 20, 408, 76, 26);
        text.Color = Tone.SecondText;
        farewell = text.Owner;
    }

    /// <summary>
    /// Returns the number of levels between two rewards, in the part of the pack to which the level of this index belongs.
    /// </summary>
    public static int LengthOfStretch(int levelIndex) => levelIndex < LaterStretch ? FirstStretch : LaterStretch;

    /// <summary>
    /// Returns the number of levels up to the last reward, the number of levels from there to the next reward, and the rubies of the next
    /// reward.
    /// </summary>
    public static (int BeforeTotalCount, int LevelCount, int Reward) CalculateForReward()
    {
        int cleared = Root.Data.gameData.record.currentLevelIndex, count = LengthOfStretch(cleared), start = cleared - cleared % count;
        var levels = Root.Data.pack.levelRecords;
        return (start, count, start + count < levels.Count ? levels[start + count - 1].reward : LastReward);
    }

    /// <summary>Shows the progress. If `isClearPending` is true, the latest clear is left out: <see cref="Animate"/> adds it.</summary>
    public void Show(bool isClearPending)
    {
        farewell.Active = Root.Data.HasClearedAll;
        prize.Active = !farewell.Active;
        (int before, levelCount, int reward) = CalculateForReward();
        done = Root.Data.gameData.record.currentLevelIndex - before;
        rubyCount.Text = $"+{reward}";
        Draw(isClearPending ? Math.Max(0, done - 1) : done);
    }

    void Draw(int done)
    {
        rewardProgress.Rate = (float)done / levelCount;
        rewardProgress.Label.Text = $"{done} / {levelCount}";
    }

    /// <summary>Lets the bar grow by the latest clear.</summary>
    public async Task Animate(CancellationToken cancel)
    {
        float goal = (float)done / levelCount;
        while (rewardProgress.Rate < goal)
        {
            rewardProgress.Rate = Math.Min(goal, rewardProgress.Rate + BarSpeed * Clock.GameDelta);
            await After.Frame(cancel);
        }
        Draw(done);
        _ = rewardProgress.Label.Owner.ScaleTo(1.1f, 0.15f).BackAndForth(2);
        await After.Seconds(0.2, cancel);
    }
}
