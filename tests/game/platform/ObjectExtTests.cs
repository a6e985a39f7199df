/*
 * Checks that nested names are put in escaped brackets, that values are escaped, and that nulls
 * and empty lists are left out.
 */
namespace Zephra.Game.Tests;

public sealed class ObjectExtTests
{
    [Fact]
    public void A_form_names_what_lies_deeper() => Assert.Equal(
        ["id=7", "isNew=True", "maps%5Bgame%5D=a%26b%3D1", "list%5B0%5D%5Bx%5D=0.5"],
        new
        {
            id = 7, isNew = true, none = (string?)null, maps = new { game = "a&b=1" }, empty = Array.Empty<int>(),
            list = new[] { new { x = 0.5 } },
        }.ToUriStrings());
}
