using System.Globalization;

namespace Zephra.Game.Tests;

static class TestGame
{
    /// <summary>Sets the game's clock to a time in the player's time zone, or in UTC if that's the time's kind.</summary>
    public static void SetTime(DateTime time) => ServerTime.Instance.Set(time.ToUniversalTime());

    public static void SetTime(string time) => SetTime(DateTime.Parse(time, CultureInfo.InvariantCulture));
}
