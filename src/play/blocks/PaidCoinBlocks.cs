namespace Zephra;

/// <summary>
/// Remembers which ruby blocks have paid: for the player's current main level, and for the last level of every other mode.
/// </summary>
static class PaidCoinBlocks
{
    sealed record PaidLevel(int index, int[] blocks);

    static Kept<PaidLevel?> LastOf(GameMode mode) => new(mode.KeyOf("COIN_BLOCKS"));

    static List<int> MainBlocks => Root.Data.gameData.record.coinAddBlockIndex;

    static int LevelIndex => GameManager.Instance.currentLevelIndex;

    static int[] Of(GameMode mode, int level) => LastOf(mode).Value is { } last && last.index == level ? last.blocks : [];

    public static bool Contains(int index) => Contains(index, GameMode.Current, LevelIndex);
    public static bool Contains(int index, GameMode mode, int level) =>
        mode.IsMain ? MainBlocks.Contains(index) : Of(mode, level).Contains(index);

    public static void Add(int index)
    {
        if (GameMode.Current.IsMain)
        {
            MainBlocks.Add(index);
            Root.Data.gameData.SaveContext();
        }
        else LastOf(GameMode.Current).Value = new(LevelIndex, [.. Of(GameMode.Current, LevelIndex), index]);
    }
}
