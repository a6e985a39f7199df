/*
 * Checks that EnumAlt values compare, hash and sort by number, so two with the same number are
 * interchangeable as keys.
 */
namespace Zephra.Game.Tests;

public sealed class EnumAltTests
{
    sealed class Tab(int val, string name) : EnumAlt<Tab>(val, name);

    [Fact]
    public void The_number_alone_decides_what_is_equal()
    {
        Tab home = new(2, "Home"), other = new(2, "Other"), shop = new(3, "Shop");
        Assert.True(home == other && home != shop && home == 2);
        Assert.Equal("Other", new Dictionary<Tab, string> { [other] = "Other" }[home]);
        // A value made from a bare number has no name.
        Assert.Equal("", ((EnumAlt<Tab>)2).ToString());
        Assert.Equal("Home", home.ToString());
        Assert.Equal([home, shop], new[] { shop, home }.Order());
        // Another type throws instead of being unequal.
        Assert.Throws<ArgumentException>(() => home.Equals("Home"));
    }
}
