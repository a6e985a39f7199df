/*
 * Checks how QarthVersion compares and prints versions that have a name, a build number or both,
 * and which input is refused.
 */
namespace Zephra.Game.Tests;

public sealed class VersionTests
{
    /// <summary>
    /// With names and numbers on both sides, the number goes first: 40 beats 39 although 1.2.3 is
    /// below 9.9.9. If a number is missing or equal, the names decide. Their parts compare as
    /// numbers, so 1.10.0 is above 1.9.9.
    /// </summary>
    [Theory]
    [InlineData("1.10.0", null, "1.9.9", null, 1)]
    [InlineData("v2.0.0-beta", null, "2.0.0", null, 0)]
    [InlineData("1.2.3", 40, "1.2.3", 41, -1)]
    [InlineData("1.2.3", 40, "9.9.9", 39, 1)]
    [InlineData("1.2.3", 40, "1.2.4", null, -1)]
    [InlineData("1.2.3", 40, "1.2.4", 40, -1)]
    [InlineData(null, 7, "1.2.4", 6, 1)]
    public void Build_numbers_decide_where_both_have_everything(string? name, int? code, string? otherName, int? otherCode, int order) =>
        Assert.Equal(order, Math.Sign(new QarthVersion(name, code).CompareTo(new(otherName, otherCode))));

    [Fact]
    public void What_cannot_be_read_or_compared_is_an_error()
    {
        Assert.Throws<InvalidCastException>(() => new SemanticVersion("1.2"));
        // One side has only a number and the other only a name, so they share nothing to compare.
        Assert.Throws<InvalidOperationException>(() => new QarthVersion(1) < new QarthVersion("1.2.3"));
        Assert.Throws<ArgumentException>(() => new QarthVersion(null));
    }

    [Fact]
    public void A_version_reads_as_it_was_written()
    {
        Assert.Equal("v1.2.3", new QarthVersion("v1.2.3").ToString());
        Assert.Equal("45", new QarthVersion(45).ToString());
        Assert.Equal("Version: 1.2.3, BundleVersionCode: 45", new QarthVersion("1.2.3", 45).ToString());
    }
}
