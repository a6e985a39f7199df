namespace Zephra;

/// Pays coins when it breaks, once per level.
public sealed class CoinAddBlock : CBlock
{
    const int Coins = 2;

    public override void SetInfo() => ShowSprite("brick_coin");

    protected override void Break(bool showScoreEffect)
    {
        base.Break(showScoreEffect);
        KzSoundHelper.Play("gold");
        Game.ShowEffect("CoinBrickCrash", Position);
        GainCoin();
    }

    /// The coins are the player's before they fly, and whatever becomes of the level.
    void GainCoin()
    {
        var data = Root.Data.gameData;
        // Undo brings the block back, but it has paid already.
        if (!Game.HasCoinCounter || data.record.coinAddBlockIndex.Contains(Index)) return;
        data.record.coinAddBlockIndex.Add(Index);
        data.SaveContext();
        Wallet.Gain("coin", Coins, "coinblock");
        Wallet.Save();
        CoffreyLogger.InventoryLog(CoffreyStatus.EARN, COFFREY_WHERE.playscene, COFFREY_INVEN.coin, Coins);
        Game.AnimateCoin(Position);
    }
}
