namespace Zephra;

/// <summary>A block that pays rubies when it breaks, once per level.</summary>
public sealed class CoinAddBlock : CBlock
{
    const int Coins = 2;

    protected override SceneObject BuildCover(string[] pictures) => BlockParts.Glints();

    protected override void Break(bool showScoreEffect)
    {
        base.Break(showScoreEffect);
        KzSoundHelper.Play("gold");
        Game.ShowEffect("CoinBrickCrash", Position);
        GainCoin();
    }

    /// <summary>
    /// Grants the rubies, and lets them fly to the counter. They stay the player's even if the level is lost. Levels that play by
    /// themselves or are only being tried pay nothing.
    /// </summary>
    void GainCoin()
    {
        // Undo brings the block back, but it doesn't pay again.
        if (!GameMode.Current.IsForReal || !Game.HasCoinCounter || PaidCoinBlocks.Contains(Index)) return;
        Preferences.Together(() =>
        {
            PaidCoinBlocks.Add(Index);
            Goods.Grant("coin", Coins, nameof(COFFREY_WHERE.playscene), "coinblock", willFly: true);
        });
        Game.AnimateCoin(Position);
    }
}
