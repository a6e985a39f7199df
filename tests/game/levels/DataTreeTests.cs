/*
 * Checks that the packed levels, balls, missions and contest tables are complete and fit together,
 * and how packs handle the player's records. A PackData lists a header for each level, while its
 * indexer reads the whole level and keeps the last one read. Header and level each have a record,
 * and these must agree after a reset or a skip. Tests change the tree in Root.Data, so Dispose
 * reloads it, and the preferences are cleared before and after each test.
 */
using ProtoBuf;

namespace Zephra.Game.Tests;

/// <summary>The data that the build has packed, as the game reads it.</summary>
public sealed class DataTreeTests : IDisposable
{
    /// <summary>
    /// Taken anew for each test, since xUnit makes a new object each time, so a test sees the tree
    /// that the Dispose before it has reloaded.
    /// </summary>
    readonly Data.Root tree = Root.Data;

    public DataTreeTests() => Preferences.DeleteAll();

    public void Dispose()
    {
        Preferences.DeleteAll();
        Root.Reload();
    }

    /// <summary>
    /// The order must be that of the folders in Every_level_is_there, where the counts are compared
    /// place by place.
    /// </summary>
    IEnumerable<PackData> Packs =>
    [
        tree.pack, tree.extreme, tree.valentine, tree.easter, tree.mothersday, tree.fireworks, tree.summer, tree.halloween,
        tree.thanksgivingday, tree.christmas,
    ];

    [Fact]
    public void Every_level_is_there()
    {
        string[] folders =
            ["main", "extreme", "valentine", "easter", "mothersday", "fireworks", "summer", "halloween", "thanksgivingday", "christmas"];
        Assert.Equal(folders.Select(name => new LevelFolder(name).Count), Packs.Select(pack => pack.levelRecords.Count));
        // One set serves all packs, so a key may not come twice even in different packs, and a
        // level's key must differ from its header's. Add answers false for a key that is already
        // there.
        HashSet<string> keys = [];
        foreach (var pack in Packs)
            for (int i = 0; i < pack.levelRecords.Count; i++)
            {
                var (header, level) = (pack.levelRecords[i], pack[i]);
                Assert.Equal((i, i), (header.index, level.index));
                Assert.Equal((header.type, header.reward, header.author), (level.type, level.reward, level.author));
                Assert.Equal(level.width * level.height, level.tiles.Count);
                Assert.True(keys.Add(header.key) && keys.Add(level.key), $"the key of level {i} of {pack.path} isn't its own");
            }
    }

    [Fact]
    public void Rewards_mark_the_way_through_the_main_levels()
    {
        var rewarded = tree.pack.levelRecords.Where(level => level.reward > 0).Select(level => level.index + 1);
        // Level 10, then every twentieth: 60 levels would give 10, 20, 40 and 60. The division
        // drops the rest, so 70 levels would give the same.
        Assert.Equal([10, .. Enumerable.Range(1, tree.pack.levelRecords.Count / 20).Select(part => 20 * part)], rewarded);
    }

    [Fact]
    public void Balls_and_missions_are_there()
    {
        Assert.Equal(10, tree.mission.missions.Count);
        // Each ball needs two pictures, such as obj_ball_snow and img_ball_snow. Particles are
        // optional, and an empty name means none.
        Assert.All(tree.starQuest.quests, ball =>
        {
            Assert.NotNull(Sprites.Find(ball.spriteName));
            Assert.NotNull(Sprites.Find(ball.spriteName.Replace("obj", "img")));
            if (ball.particleName != "") Assert.NotNull(Sprites.Find(ball.particleName));
        });
    }

    [Fact]
    public void Every_difficulty_of_a_contest_has_main_levels()
    {
        var rated = VarlunManager.Instance.GetData<LevelDifficultyindex>();
        Assert.All(rated, level => Assert.InRange(level.Levelindex, 1, tree.pack.levelRecords.Count));
        // A lookup answers a missing key with an empty group instead of an error, so NotEmpty
        // below finds a difficulty that no level has.
        var levels = rated.ToLookup(level => level.DifficultyIndex);
        Assert.All(VarlunManager.Instance.GetData<DifficultyPattern>()[0].Difficulty, difficulty => Assert.NotEmpty(levels[difficulty]));
    }

    [Fact]
    public void A_pack_keeps_the_level_asked_for_last()
    {
        // The pack keeps a single level. A request that fails leaves it in place, but reading
        // index 4 pushes out index 3, which is then read again as a new object.
        var first = tree.pack[3];
        Assert.Same(first, tree.pack[3]);
        Assert.Throws<ArgumentOutOfRangeException>(() => tree.pack[tree.pack.levelRecords.Count]);
        Assert.Same(first, tree.pack[3]);
        Assert.NotSame(first, tree.pack[4]);
        Assert.NotSame(first, tree.pack[3]);
    }

    [Fact]
    public void A_level_starts_from_a_copy_of_its_headers_record()
    {
        var header = tree.pack.levelRecords[5];
        // Set before the level is read, since the level copies the record at that time. Later
        // changes to the copy, and saving it, must leave the header's record and key alone.
        header.record.starCount = 2;
        var level = tree.pack[5];
        level.record.starCount = 3;
        level.SaveContext();
        Assert.Equal(2, header.record.starCount);
        Assert.False(Preferences.Has(header.key));
    }

    /// <summary>The pack keeps the level that was read last, with a copy of its record. This copy must be reset, too.</summary>
    [Fact]
    public void A_reset_pack_knows_nothing_of_the_player()
    {
        var header = tree.pack.levelRecords[5];
        (header.record.isClear, header.record.starCount) = (true, 2);
        // This also makes the pack keep the level with its cleared record. Without it, the level
        // would be read only after the reset, and an outdated copy would go unnoticed.
        Assert.True(tree.pack[5].record.isClear);
        tree.pack.SetStars(null);
        Assert.Equal((false, false, 0), (header.record.isClear, tree.pack[5].record.isClear, tree.pack[5].record.starCount));
    }

    /// <summary>
    /// A gift can take the player past a level, for example. If this level didn't count as cleared, it would bring its rubies when it's
    /// played again, and would lose stars if fewer are won.
    /// </summary>
    [Fact]
    public void A_level_passed_over_counts_as_cleared_though_it_was_just_lost()
    {
        tree.pack.SetStars(null);
        // Reading the level here makes the pack keep it as not cleared, so ClearFirst must change
        // this copy as well. The first 10 levels have the indexes 0 to 9, which include 5.
        Assert.False(tree.pack[5].record.isClear);
        tree.pack.ClearFirst(10);
        Assert.Equal((true, 3), (tree.pack[5].record.isClear, tree.pack[5].record.starCount));
    }

    [Fact]
    public void A_missing_level_is_an_error()
    {
        // The one header makes index 0 valid, so the error comes from the missing file and not
        // from the range.
        var pack = new PackData { path = "nowhere", levelRecords = { new() } };
        Assert.Throws<FileNotFoundException>(() => pack[0]);
    }

    [Fact]
    public void The_trial_ball_gives_way_to_the_chosen_one()
    {
        // The particles follow the chosen ball, not the trial one: obj_ball_snow gives
        // particle_snow, and the plain obj_ball gives none.
        var record = tree.gameData.record;
        (record.currentBallName, record.trialBallName) = ("obj_ball_snow", "obj_ball_cat");
        tree.ResetTrialBall();
        Assert.Equal(("", "particle_snow"), (record.trialBallName, record.ballParticleName));
        record.currentBallName = "obj_ball";
        tree.ResetTrialBall();
        Assert.Equal("", record.ballParticleName);
    }

    [Fact]
    public void Balls_are_counted_by_the_way_they_are_won()
    {
        // One ball is won with stars, the other has a cost. Getting the second completes the ruby
        // balls, but the first is still open, so the quests aren't all clear.
        var balls = new StarQuestData { quests = { new() { starCount = 10 }, new() { cost = 495 } } };
        Assert.False(balls.HasAllRubyBall());
        balls.quests[1].record.isGet = true;
        Assert.True(balls.HasAllRubyBall());
        Assert.False(balls.IsClearAllQuest());
    }

    /// <summary>
    /// Where the data has neither field, the width is 9 and the visible height 8.
    /// </summary>
    [Theory]
    [InlineData("", 9, 8)]
    [InlineData("400B4806", 11, 6)] // field 8: 11, field 9: 6
    public void A_level_says_its_size_only_when_it_is_unusual(string bytes, int width, int visibleHeight)
    {
        var level = Serializer.Deserialize<LevelData>(Convert.FromHexString(bytes).AsSpan());
        Assert.Equal((width, visibleHeight), (level.width, level.visibleHeight));
    }

    /// <summary>
    /// Protobuf allows both forms for a repeated number, even mixed in one message, and the values
    /// join in the order in which they come.
    /// </summary>
    [Fact]
    public void Numbers_are_read_packed_and_one_by_one() => // field 3: [10, 20], then 30
        Assert.Equal([10, 20, 30], Serializer.Deserialize<MissionInfo>(Convert.FromHexString("1A020A14181E").AsSpan()).count);
}
