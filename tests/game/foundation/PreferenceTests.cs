namespace Zephra.Game.Tests;

public class PreferenceTests
{
    public PreferenceTests() => Preferences.DeleteAll();

    record Player(string Name)
    {
        public List<int> Levels = [];
        public Player() : this("new") { }
    }

    [Fact]
    public void OnlyOneIsYes()
    {
        Assert.True(PrefsHelper.GetBool("seen", true));
        PrefsHelper.SetBool("seen", true);
        Assert.True(PrefsHelper.GetBool("seen"));
        Preferences.SetInt("seen", 2);
        Assert.False(PrefsHelper.GetBool("seen", true));
    }

    [Fact]
    public void ObjectsComeBackAndDamagedOnesAreNew()
    {
        PrefsHelper.SaveJson("player", new Player("Yui") { Levels = [1, 2] });
        var player = PrefsHelper.LoadJson<Player>("player");
        Assert.Equal("Yui", player.Name);
        Assert.Equal([1, 2], player.Levels);
        Preferences.SetText("player", "{\"Name\":");
        Assert.Equal("new", PrefsHelper.LoadJson<Player>("player").Name);
        Assert.Equal("new", PrefsHelper.LoadJson<Player>("nobody").Name);
    }

    sealed record Team { public Player? Leader; }

    record Guest : Player { public string From = ""; }

    [Fact]
    public void AMemberOfAnotherKindComesBackWholeOrIsRefused()
    {
        var team = new Team { Leader = new Guest { From = "Busan" } };
        PrefsHelper.SaveJson("team", team, typeof(Guest));
        Assert.Equal("Busan", Assert.IsType<Guest>(PrefsHelper.LoadJson<Team>("team", typeof(Guest)).Leader).From);
        Assert.ThrowsAny<Exception>(() => PrefsHelper.SaveJson("team", team));
    }

    [Fact]
    public void DatesComeBackToTheSecondAndTheirDefaultStandsInForOtherText()
    {
        var date = new DateTimePrefs("date", new(2020, 1, 2));
        Assert.Equal(new(2020, 1, 2), date.Get());
        date.Set(new(2025, 12, 31, 23, 59, 58));
        Assert.Equal("12/31/2025 23:59:58", Preferences.GetText("date"));
        Assert.Equal(new(2025, 12, 31, 23, 59, 58), date.Get());
        Preferences.SetText("date", "soon");
        Assert.Equal(new(2020, 1, 2), date.Get());
    }

    [Fact]
    public void ARecorderKeepsAnyTypeAndAnswersTheDefaultForWhatItCannotRead()
    {
        foreach (IRecorder recorder in new IRecorder[] { new PrefsRecorder(), new DictionaryRecorder() })
        {
            Assert.True(recorder.Set("bool", true) && recorder.Set("int", 3) && recorder.Set("float", 1.5f) && recorder.Set("text", "a"));
            Assert.True(recorder.Set("date", new DateTime(2026, 5, 4, 12, 0, 1)) && recorder.Set("list", new List<int> { 1, 2 }));
            Assert.Equal((true, 3), (recorder.Get("bool", false), recorder.Get("int", 0)));
            Assert.Equal((1.5f, "a"), (recorder.Get("float", 0f), recorder.Get("text", "")));
            Assert.Equal(new(2026, 5, 4, 12, 0, 1), recorder.Get("date", DateTime.MinValue));
            Assert.Equal([1, 2], recorder.Get<List<int>>("list", []));
            Assert.True(recorder.DeleteKey("int"));
            Assert.False(recorder.HasKey("int") || recorder.DeleteKey("int"));
        }
        Preferences.SetText("date", "soon");
        Assert.Equal(DateTime.MinValue, new PrefsRecorder().Get("date", DateTime.MinValue));
    }
}
