namespace Zephra;

/// <summary>Pays coins when it breaks, once per level.</summary>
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
    /// The coins are the player's before they fly, and whatever becomes of the level. A level that plays itself, or is only tried, pays
    /// nobody.
    /// </summary>
    void GainCoin()
    {
        // Undo brings the block back, but it has paid already.
        if (!GameMode.Current.IsForReal || !Game.HasCoinCounter || PaidCoinBlocks.Contains(Index)) return;
        Preferences.Together(() =>
        {
            PaidCoinBlocks.Add(Index);
            Goods.Grant("coin", Coins, nameof(COFFREY_WHERE.playscene), "coinblock", willFly: true);
        });
        Game.AnimateCoin(Position);
    }
}
