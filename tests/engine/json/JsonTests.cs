/*
 * Pins down how Json.Compact, Json.Saved and Json.Typed write and read, with Record as the shared
 * sample. The expected texts are compared character by character, so a new, renamed or reordered
 * member of Record changes them. Reading is checked for tolerance, for its fallback when a
 * resource is missing or damaged, and for refusal of bad text and unlisted types.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Zephra.Engine.Tests;

public sealed class JsonTests
{
    public enum Medal { None, Bronze, Silver }

    public class Record
    {
        /// <summary>
        /// Declared before the fields yet expected last in the text, which is what shows that
        /// fields go first.
        /// </summary>
        public string Key => "record";
        public string? name;
        public string title = "";
        public int[] scores = [1, 2];
        public Medal medal = Medal.Silver;
        public DateTime time = new(2024, 5, 6, 7, 8, 9, DateTimeKind.Utc);
        /// <summary>
        /// Declared as object, so only type information in the text can bring a BallPrize back.
        /// </summary>
        public object? prize;
    }

    public class Prize { public int count = 1; }
    public sealed class BallPrize : Prize { public string ball = "moon"; }

    [Fact]
    public void Compact_writes_every_member_fields_first() => Assert.Equal(
        """{"name":null,"title":"","scores":[1,2],"medal":2,"time":"2024-05-06T07:08:09Z","prize":null,"Key":"record"}""",
        Json.Compact.Write(new Record()));

    [Fact]
    public void Saved_leaves_out_what_is_empty() => Assert.Equal(
        """{"scores":[1,2],"medal":2,"time":"2024-05-06T07:08:09Z","Key":"record"}""",
        Json.Saved.Write(new Record()));

    [Fact]
    public void Reading_forgives_names_and_keeps_what_the_text_lacks()
    {
        // "NAME" must find name, and its date-like value must stay text. The array replaces the
        // default [1, 2] instead of extending it, and medal keeps Silver because the text has
        // none.
        var record = Json.Compact.Read<Record>(
            """{"NAME":"2024-05-06T07:08:09Z","scores":[3],"unknown":{},"time":"2025-01-01T00:00:00Z"}""")!;
        Assert.Equal("2024-05-06T07:08:09Z", record.name);
        Assert.Equal([3], record.scores);
        Assert.Equal(Medal.Silver, record.medal);
        Assert.Equal(new DateTime(2025, 1, 1, 0, 0, 0, DateTimeKind.Utc), record.time);
    }

    /// <summary>The logged error begins with the name of the resource.</summary>
    [Theory]
    [InlineData("none of ours.json")]
    [InlineData("profanity-blacklist.txt")]
    public void A_resource_that_is_missing_or_damaged_leaves_the_callers_own(string name)
    {
        List<string> errors = [];
        Log.Written += Note;
        Assert.Equal([7], Json.Compact.ReadResource<int[]>(name, [7]));
        Log.Written -= Note;
        Assert.StartsWith(name, Assert.Single(errors));

        void Note(LogLevel level, string text, Exception? error)
        {
            if (level == LogLevel.Error) errors.Add(text);
        }
    }

    [Fact]
    public void Free_values_keep_their_order_their_dates_as_text_and_whole_numbers_as_long()
    {
        var free = Json.Compact.Read<Dictionary<string, object>>("""{"z":5,"a":"2024-05-06T07:08:09+02:00","m":1.5}""")!;
        Assert.Equal(["z", "a", "m"], free.Keys);
        // The values are compared as boxed objects, so 5 read as an int would not equal 5L.
        Assert.Equal([5L, "2024-05-06T07:08:09+02:00", 1.5], free.Values);
        Assert.Equal("2024-05-06T07:08:09+02:00", (string?)Json.Compact.Read<JObject>("""{"a":"2024-05-06T07:08:09+02:00"}""")!["a"]);
    }

    [Fact]
    public void Typed_brings_back_the_runtime_type_but_no_foreign_one()
    {
        var json = Json.Typed(typeof(BallPrize));
        string text = json.Write(new Record { prize = new BallPrize { ball = "sun" } });
        Assert.True(json.TryRead<Record>(text, out var record, out _));
        Assert.Equal("sun", Assert.IsType<BallPrize>(record.prize).ball);

        string foreign = text.Replace(typeof(BallPrize).ToString(), typeof(FileInfo).AssemblyQualifiedName);
        // Guards the next assertion: if the replacement found nothing, the unchanged text would be
        // read.
        Assert.NotEqual(text, foreign);
        Assert.False(json.TryRead<Record>(foreign, out _, out _));
        // Being the base class of the listed type isn't enough: Prize is refused when writing too.
        Assert.Throws<JsonSerializationException>(() => json.Write(new Record { prize = new Prize() }));
    }

    /// <summary>
    /// The cases are no text, empty text, a bare null, text cut off, a wrong root, a wrong member
    /// type, a number above the int maximum of 2147483647, and a second value after the first.
    /// </summary>
    [Theory]
    [InlineData(null)]
    [InlineData("")]
    [InlineData("null")]
    [InlineData("""{"name":""")]
    [InlineData("[1]")]
    [InlineData("""{"scores":"many"}""")]
    [InlineData("""{"scores":[99999999999999]}""")]
    [InlineData("{} {}")]
    public void Damaged_text_is_an_answer_not_an_exception(string? text)
    {
        Assert.False(Json.Compact.TryRead<Record>(text, out var record, out string error));
        Assert.Null(record);
        Assert.NotEmpty(error);
    }
}
