namespace Zephra;

/// <summary>
/// Remembers which ruby blocks have paid: for the player's current main level, and for the last level of every other mode.
/// </summary>
static class PaidCoinBlocks
{
    sealed record PaidLevel(int index, int[] blocks);

    static Kept<PaidLevel?> Last => new(GameMode.Current.KeyOf("COIN_BLOCKS"));

    static List<int> MainBlocks => Root.Data.gameData.record.coinAddBlockIndex;

    static int LevelIndex => GameManager.Instance.currentLevelIndex;
    static int[] Blocks => Last.Value is { } level && level.index == LevelIndex ? level.blocks : [];

    public static bool Contains(int index) => GameMode.Current.IsMain ? MainBlocks.Contains(index) : Blocks.Contains(index);

    public static void Add(int index)
    {
        if (GameMode.Current.IsMain)
        {
            MainBlocks.Add(index);
            Root.Data.gameData.SaveContext();
        }
        else Last.Value = new(LevelIndex, [.. Blocks, index]);
    }
}
