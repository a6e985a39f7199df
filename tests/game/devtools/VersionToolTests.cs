/*
 * Runs VersioningByCode.Set on a temporary file: its result tells whether there was a Version
 * element to replace, and all other text, mixed line endings included, has to stay as it was.
 */
using Zephra.Tools;

namespace Zephra.Game.Tests;

public sealed class VersionToolTests
{
    [Theory]
    [InlineData("<A>\n  <Version>1.2.0</Version>\r\n</A>", true, "<A>\n  <Version>1.3.0</Version>\r\n</A>")]
    [InlineData("<A>1.2.0</A>", false, "<A>1.2.0</A>")]
    public void Only_the_version_is_replaced_where_there_is_one(string before, bool isSet, string after)
    {
        string project = Path.GetTempFileName();
        File.WriteAllText(project, before);
        Assert.Equal(isSet, VersioningByCode.Set(project, "1.3.0"));
        Assert.Equal(after, File.ReadAllText(project));
        File.Delete(project);
    }
}
