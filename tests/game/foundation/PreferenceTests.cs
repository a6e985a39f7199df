/*
 * Checks how values are kept by key in the preferences, and what is answered where a value is
 * missing or can't be read. Recorders, PrefsHelper and the typed prefs read the store itself,
 * while PrefsCacher and JsonPrefs also hold values in memory. BeginAnew comes before each test,
 * because xUnit makes a new object of the class for each one; so keys such as "number" can be used
 * again.
 */
namespace Zephra.Game.Tests;

public sealed class PreferenceTests
{
    public PreferenceTests() => BeginAnew();

    [Fact]
    public void A_recorder_keeps_any_type_and_answers_the_default_for_what_it_cannot_read()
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
            // DeleteKey is reached only if HasKey says no, and must then answer false for a key
            // that is already gone.
            Assert.False(recorder.HasKey("int") || recorder.DeleteKey("int"));
        }
        // PrefsRecorder reads the same store as Preferences, so this puts text that is no date
        // under its key.
        Preferences.SetText("date", "soon");
        Assert.Equal(DateTime.MinValue, new PrefsRecorder().Get("date", DateTime.MinValue));
    }

    class Prize { public int count = 1; }
    sealed class BallPrize : Prize { public string ball = ""; }
    sealed class Chest { public Prize prize = new(); }

    [Fact]
    public void An_object_is_kept_with_what_a_subclass_adds()
    {
        // The field is declared as Prize, so ball comes back only if the subclass is stored along
        // with it.
        PrefsHelper.SaveJson("chest", new Chest { prize = new BallPrize { count = 3, ball = "moon" } }, typeof(BallPrize));
        Assert.Equal("moon", Assert.IsType<BallPrize>(PrefsHelper.LoadJson<Chest>("chest", typeof(BallPrize))!.prize).ball);
        Assert.ThrowsAny<Exception>(() => PrefsHelper.LoadJson<Chest>("chest")); // the caller doesn't allow this type
        // A key with nothing stored gives a Chest with its field defaults, hence count 1. A stored
        // null stays null, as the last lines show.
        Assert.Equal(1, PrefsHelper.LoadJson<Chest>("nothing")!.prize.count);
        PrefsHelper.SaveJson("chest", null);
        Assert.Null(PrefsHelper.LoadJson<Chest>("chest"));
    }

    [Fact]
    public void A_cached_value_keeps_its_first_answer_until_it_is_set_there()
    {
        var (date, soon) = (new DateTime(2026, 5, 4, 12, 0, 1), new DateTimePrefs("soon", DateTime.MaxValue));
        Preferences.SetInt("flag", 2);
        // A stored 2 reads as false even though the default is true: the default counts only where
        // the key is missing.
        Assert.Equal((false, true), (PrefsHelper.GetBool("flag", true), PrefsHelper.GetBool("none", true)));
        // The first call caches its default 5, so the second call's 9 is ignored.
        Assert.Equal((5, 5), (PrefsCacher.GetInt("number", 5), PrefsCacher.GetInt("number", 9)));
        // IntPrefs writes past the cache, so the cached value stays 5 while the store has 7.
        // PrefsCacher.SetInt below reaches the store, too.
        new IntPrefs("number").Set(7);
        Assert.Equal((5, 7), (new CachedIntPrefs("number").Get(0), PrefsHelper.GetInt("number")));
        PrefsCacher.SetInt("number", 8);
        Assert.Equal(8, new IntPrefs("number").Get(0));
        new CachedDateTimePrefs("soon", default).Set(date);
        Assert.Equal((date, date), (soon.Get(), PrefsHelper.GetDate("soon")));
        Preferences.SetText("soon", "soon");
        Assert.Equal(DateTime.MaxValue, soon.Get());
    }

    [Fact]
    public void What_is_cached_ends_with_its_player()
    {
        var days = new JsonPrefs<int[]>("days");
        days.Set([1, 2]);
        PrefsCacher.SetInt("number", 5);
        // This empties the store but not the memory. Since it comes before PlayerState.Forget, the
        // 0 and the null at the end can only come from an empty store.
        Preferences.DeleteAll();
        Assert.Equal(5, PrefsCacher.GetInt("number"));
        Assert.Equal([1, 2], days.Get()!);
        PlayerState.Forget();
        Assert.Equal((0, null), (PrefsCacher.GetInt("number"), days.Get()));
    }
}
