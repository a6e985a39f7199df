namespace Zephra.Game.Tests;

public sealed class OpeningTests
{
    /// <summary>Tells whether a feature is open, by the level at which it opens. Levels are numbered as in the lobby.</summary>
    static readonly Dictionary<int, Func<bool>> features = new()
    {
        [8] = StarterKitManager.CanShowPopup,
        [12] = () => PiggyBankManager.CanShow,
        [13] = BallSkinBundlePopup.CanShowPopup,
        [20] = () => ReadyBoosterManager.AreOpen(GAME_MODE.NORMAL),
        [22] = () => TeamManager.IsAvailableLevel,
        [36] = () => TolvarRaceHelper.IsUnlocked,
        [38] = () => PremiumPassManager.IsUnlocked,
        [45] = () => MissionPopup.IsToExplain,
    };

    [Fact]
    public void Each_part_of_the_game_opens_at_its_level()
    {
        _ = new TestBoard("normal 1");
        foreach (var (number, isOpen) in features)
        {
            SetLevel(number - 2);
            Assert.False(isOpen(), $"{number}");
            SetLevel(number - 1);
            Assert.True(isOpen(), $"{number}");
        }
    }
}
