namespace Zephra;

/// <summary>
/// The coin blocks that have paid: those of the main level that the player has come to, and in every other mode those of its last level.
/// </summary>
static class PaidCoinBlocks
{
    sealed record PaidLevel
    {
        public int index = -1;
        public List<int> blocks = [];
    }

    static string Key => GameManager.Instance.Mode.KeyOf("COIN_BLOCKS");

    static List<int> MainBlocks => Root.Data.gameData.record.coinAddBlockIndex;

    static PaidLevel Level
    {
        get
        {
            int index = GameManager.Instance.currentLevelIndex;
            return PrefsHelper.LoadJson<PaidLevel>(Key) is var level && level.index == index ? level : new() { index = index };
        }
    }

    public static bool Contains(int index) => (GameManager.Instance.Mode.IsMain ? MainBlocks : Level.blocks).Contains(index);

    public static void Add(int index)
    {
        if (GameManager.Instance.Mode.IsMain)
        {
            MainBlocks.Add(index);
            Root.Data.gameData.SaveContext();
            return;
        }
        var level = Level;
        level.blocks.Add(index);
        PrefsHelper.SaveJson(Key, level);
    }
}
