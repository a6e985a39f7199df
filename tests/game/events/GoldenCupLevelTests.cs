namespace Zephra.Game.Tests;

/// <summary>The levels of the golden cup's rounds. Players compare their rounds, so all computers have to agree on the levels.</summary>
public sealed class GoldenCupLevelTests
{
    [Fact]
    public void Lists_are_shuffled_the_same_way_everywhere()
    {
        int[] list = [.. Enumerable.Range(1, 10)];
        GoldenCupLevelData.Shuffle(list, 0);
        Assert.Equal([1, 5, 6, 9, 3, 2, 4, 7, 10, 8], list);
        foreach (int seed in (int[])[0, 1, 1321925632, int.MinValue])
        {
            var (ours, known) = (new SeededRandom(seed), new Random(seed));
            for (int i = 0; i < 200; i++) Assert.Equal(known.Next(100), ours.Next(100));
        }
    }

    [Fact]
    public void Levels_of_each_difficulty_take_turns()
    {
        LevelDifficultyindex[] levels = [new(1, 1), new(2, 1), new(3, 2), new(4, 2), new(5, 3), new(6, 1), new(7, 0)];
        int[] list = GoldenCupLevelData.GenerateLevelList(1, [1, 2, 1, 3], levels);
        Assert.Equal(40, list.Length);
        Assert.Equal([2, 4, 6, 5, 1, 3, 2, 5, 6, 4, 1, 5], list[..12]);
    }

    /// <summary>The stored list of levels is outdated if an update has brought a longer pattern of difficulties, or fewer levels.</summary>
    [Theory]
    [InlineData("""{"Seed":1321925632,"Part":0,"Levels":[2,4,6,5]}""")]
    [InlineData("soon")]
    [InlineData("")]
    public void A_list_that_does_not_fit_is_made_anew(string stored)
    {
        Preferences.DeleteAll();
        const int seed = 1321925632;
        var rounds = Enumerable.Range(0, 250).Select(round => GoldenCupLevelData.GetCurrentLevelData(seed, round).index).ToArray();
        Assert.Equal(rounds[..50], rounds[200..]);
        Preferences.SetText("GoldenCupRounds", stored);
        Assert.Equal(rounds[99], GoldenCupLevelData.GetCurrentLevelData(seed, 99).index);
    }
}
