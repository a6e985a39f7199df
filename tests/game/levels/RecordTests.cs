/*
 * Checks how a record travels between a data object and the store. A record is read under its
 * object's key, changed in memory, and written by SaveContext. Several cases prove the round trip
 * by making a second object with the same key. The file system and the preferences are shared by
 * the whole process, so Dispose, which xUnit calls after each case, empties the one and resets the
 * other.
 */
namespace Zephra.Game.Tests;

public sealed class RecordTests : IDisposable
{
    public void Dispose()
    {
        Preferences.DeleteAll();
        JsonFileSystem.SetFileSystem(new ResourceFileSystem());
    }

    sealed class Shelf : IJsonFileSystem
    {
        readonly Dictionary<string, string> texts = [];
        public string Read(string path) => texts[path];
        public void Write(string path, string text) => texts[path] = text;
        /// <summary>
        /// A missing key gives "" here, where Read would throw. An empty text counts as a record
        /// with nothing in it.
        /// </summary>
        public string LoadContext(string key) => texts.GetValueOrDefault(key, "");
        public void SaveContext(string key, string text) => texts[key] = text;
    }

    /// <summary>
    /// A tool can keep records in a store of its own. OnSaveContext gets each record that is saved, unless the caller turns this off.
    /// </summary>
    [Fact]
    public void Records_go_to_the_store_that_was_set()
    {
        JsonFileSystem.SetFileSystem(new Shelf());
        string? heard = null;
        var level = new LevelRecordData { key = "level", OnSaveContext = text => heard = text };
        level.record.starCount = 2;
        level.SaveContext(ignoreOnSaveContext: true);
        Assert.Null(heard);
        // Nothing has changed since the save above, yet this one must report the text: the flag
        // silences only its own call.
        level.SaveContext();
        Assert.Equal(JsonFileSystem.LoadContext("level"), heard);
        Assert.Equal(2, new LevelRecordData { key = "level" }.record.starCount);
        // The record went to the shelf alone. A copy left in the preferences would fail here.
        Assert.False(Preferences.Has("level"));
    }

    [Fact]
    public void What_is_saved_is_there_at_the_next_start()
    {
        var game = new GameData { key = "game" };
        game.record.currentLevelIndex = 7;
        game.record.coinAddBlockIndex.Add(12);
        game.SaveContext();
        // The whole text is compared, so the order of the fields counts. A number that is still 0
        // is written, but trialBallName, which is null, is left out.
        const string text = """{"currentLevelIndex":7,"getStarCount":0,"coinAddBlockIndex":[12],"currentBallName":"obj_ball"}""";
        Assert.Equal(text, Preferences.GetText("game"));

        // Stands for the next start. No Flush comes before it, so the saved record has to survive
        // the reopening without one.
        Preferences.Open(Folders.Data);
        var again = new GameData { key = "game" }.record;
        Assert.Equal(7, again.currentLevelIndex);
        Assert.Equal([12], again.coinAddBlockIndex);
        Assert.Null(again.trialBallName);
    }

    [Theory]
    [InlineData("", false, 0)]
    [InlineData("""{"isClear":true}""", true, 0)]
    [InlineData("""{"starCount":3,"medals":2}""", false, 3)]
    public void What_a_record_lacks_has_its_default(string text, bool isClear, int starCount)
    {
        // The third text has an unknown field, which is passed over: starCount is still read as 3,
        // and the missing isClear becomes false.
        Preferences.SetText("level", text);
        var record = new LevelRecordData { key = "level" }.record;
        Assert.Equal((isClear, starCount), (record.isClear, record.starCount));
    }

    [Theory]
    [InlineData("""{"isClear":tr""")]
    [InlineData("[1]")]
    [InlineData("null")]
    public void A_damaged_record_is_set_aside_and_begun_anew(string text)
    {
        // Only the first text is broken JSON. The other two can be parsed but hold no object, and
        // must be treated the same way.
        Preferences.SetText("level", text);
        var level = new LevelRecordData { key = "level" };
        Assert.False(level.record.isClear);
        level.record.isClear = true;
        level.SaveContext();
        Assert.True(new LevelRecordData { key = "level" }.record.isClear);
        // The damaged text is kept word for word under a key of its own, so the save under "level"
        // doesn't destroy it.
        Assert.Equal(text, Preferences.GetText("level.damaged"));
    }

    [Fact]
    public void Nothing_is_saved_without_a_key_or_unless_it_was_asked_for()
    {
        var generated = new LevelData();
        // The record is changed so that only the missing key can be the reason why nothing is
        // stored.
        generated.record.isClear = true;
        generated.SaveContext();
        // Here the key is set, but nobody has read the record, so there is nothing to write.
        new LevelRecordData { key = "level" }.SaveContext();
        Assert.False(Preferences.Has(""));
        Assert.False(Preferences.Has("level"));
    }
}
