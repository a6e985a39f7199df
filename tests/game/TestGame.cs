namespace Zephra.Game.Tests;

static class TestGame
{
    /// <summary>Starts the program for a new player.</summary>
    public static Stage BeginAnew()
    {
        Preferences.DeleteAll();
        return new(); // makes the game forget what it has read of the last player
    }

    /// <summary>Sets the game's clock to a time in the player's time zone, or in UTC if that's the time's kind.</summary>
    public static void SetTime(DateTime time) => ServerTime.Instance.Set(time.ToUniversalTime());

    public static void SetTime(string time) => SetTime(DateTime.Parse(time));

    /// <summary>Makes a main level the player's current one, and saves this. Levels count from 0.</summary>
    public static void SetLevel(int index)
    {
        Root.Data.gameData.record.currentLevelIndex = index;
        Root.Data.gameData.SaveContext();
    }
}
