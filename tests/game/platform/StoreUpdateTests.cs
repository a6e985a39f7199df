/*
 * Checks which suggested version StoreUpdateChecker offers to a player who has version code 120
 * while the store has 125. RemoteSuggestionsGetter.Read turns the JSON text into suggestions, and
 * Choose picks one or returns null.
 */
namespace Zephra.Game.Tests;

public sealed class StoreUpdateTests
{
    static readonly QarthVersion local = new("1.2.0", 120), store = new(125);

    const string Newer = """{"semanticVersion": "1.2.1", "versionCode": 121, "updatePriority": 3}""",
        Newest = """{"semanticVersion": "1.2.2", "versionCode": 122, "updatePriority": 3}""",
        Coming = """{"semanticVersion": "1.3.0", "versionCode": 130, "updatePriority": 5}""",
        Urgent = """{"versionCode": 121, "updatePriority": 9}""";

    /// <summary>
    /// Version 130 is beyond the store's 125, so 122 wins over 121 at equal priority. A developer
    /// passes no store version, which lifts that limit. Priority 9 beats a higher version code with
    /// priority 3. Empty text or an object in place of the list yields no offer.
    /// </summary>
    [Theory]
    [InlineData($"[{Newer}, {Coming}, {Newest}]", 122)]
    [InlineData($"[{Newer}, {Coming}, {Newest}]", 130, true)]
    [InlineData($"[{Newest}, {Urgent}]", 121)]
    [InlineData("""[{"semanticVersion": "1.2.0", "versionCode": 120, "updatePriority": 5}]""", null)]
    [InlineData($$"""[{"semanticVersion": "next", "versionCode": 121}, 7, null, {"versionCode": "x"}, {{Newer}}]""", 121)]
    [InlineData("[]", null)]
    [InlineData("", null)]
    [InlineData("{}", null)]
    public void The_most_urgent_version_that_can_be_had_is_offered(string suggestions, int? expected, bool isDeveloper = false) =>
        Assert.Equal(expected,
            StoreUpdateChecker.Choose(RemoteSuggestionsGetter.Read(suggestions), local, isDeveloper ? null : store)?.versionCode);

    [Fact]
    public void Nothing_is_more_urgent_than_an_update_that_must_be() =>
        Assert.Equal(UpdatePriority.MustImmediately,
            StoreUpdateChecker.Choose(RemoteSuggestionsGetter.Read($"[{Urgent}]"), local, store)!.UpdatePriority);
}
