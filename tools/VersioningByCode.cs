using System.Text.RegularExpressions;
using Zephra.Engine;

namespace Zephra.Tools;

static partial class VersioningByCode
{
    [GeneratedRegex("<Version>.*?</Version>")] private static partial Regex VersionElement { get; }

    /// <summary>Sets the version in a project file. Returns false, and changes nothing, if the file has no version.</summary>
    public static bool Set(string project, string version)
    {
        string text = File.ReadAllText(project);
        if (!VersionElement.IsMatch(text)) return false;
        SafeFile.Write(project, VersionElement.Replace(text, $"<Version>{version}</Version>", 1));
        return true;
    }
}
