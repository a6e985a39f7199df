using Zephra.Tools;

namespace Zephra.Game.Tests;

public sealed class ImpatientPlayerTests
{
    /// <summary>
    /// The player clicks again and again, anywhere in the game. The buttons that he means to press must still work. "tools -- soak clicks"
    /// does the same for longer.
    /// </summary>
    [Fact]
    public void Who_clicks_on_and_on_pays_for_nothing_that_he_has_not_meant()
    {
        var faults = new ClickSoak(seed: 1, deeds: 100).Run();
        LocalizationHelper.Manager.ChangeLanguage(DeviceLanguage.English); // he may have clicked at another one
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }
}
