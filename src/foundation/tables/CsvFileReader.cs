using System.Text.RegularExpressions;

namespace Zephra;

/// <summary>
/// Reads a CSV table row by row. A field in double quotes may contain commas and doubled quotes; a line break is written as \n.
/// </summary>
public sealed partial class CsvFileReader(Stream stream) : StreamReader(stream)
{
    [GeneratedRegex("""(?!\z)(?:"(?<field>(?:[^"]|"")*)"?[^,]*|(?<field>[^,]*))(?:,|\z)""")] private static partial Regex Fields { get; }

    public CsvFileReader(string path) : this(File.OpenRead(path)) { }

    /// <summary>Returns the next row. Null at an empty line or at the end.</summary>
    public List<string>? ReadRow()
    {
        if (ReadLine() is not { Length: > 0 } line) return null;
        return [.. Fields.Matches(line.Replace("\\n", "\n")).Select(match => match.Value.StartsWith('"')
            ? match.Groups["field"].Value.Replace("\"\"", "\"")
            : match.Groups["field"].Value)];
    }
}
