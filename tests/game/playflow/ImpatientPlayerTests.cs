using Zephra.Tools;

namespace Zephra.Game.Tests;

public sealed class ImpatientPlayerTests
{
    /// <summary>
    /// The player clicks again and again, anywhere in the game. Buttons pressed on purpose must still work. "tools -- soak clicks" does the
    /// same for longer.
    /// </summary>
    [Fact]
    public void Clicking_on_and_on_pays_for_nothing_by_mistake()
    {
        var faults = new ClickSoak(seed: 1, deeds: 100).Run();
        LocalizationHelper.Manager.ChangeLanguage(DeviceLanguage.English); // a click may have chosen another one
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }
}
