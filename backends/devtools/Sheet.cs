using System.Text;

namespace Zephra.Backends;

/// <summary>A table in a file of comma-separated values, as every spreadsheet program reads it. Rows and columns count from 1.</summary>
sealed class Sheet
{
    const int MaxRows = 100_000, MaxColumns = 100;

    readonly List<List<string>> rows = [];

    /// <summary>Reads a sheet from a file. Without the file, the sheet is empty.</summary>
    public static Sheet Read(string file)
    {
        var sheet = new Sheet();
        if (File.Exists(file)) sheet.Parse(File.ReadAllText(file));
        return sheet;
    }

    public int LastRow => rows.Count;

    /// <summary>Writes cells into the sheet. Returns false, and changes nothing, if they'd lie outside its limits.</summary>
    public bool Set(int row, int column, string?[][] cells)
    {
        if (row < 1 || column < 1 || row > MaxRows - cells.Length || column > MaxColumns - cells.Max(line => line.Length)) return false;
        while (rows.Count < row + cells.Length - 1) rows.Add([]);
        for (int i = 0; i < cells.Length; i++)
        {
            var line = rows[row + i - 1];
            while (line.Count < column + cells[i].Length - 1) line.Add("");
            for (int j = 0; j < cells[i].Length; j++) line[column + j - 1] = cells[i][j] ?? "";
        }
        return true;
    }

    public override string ToString() => string.Concat(rows.Select(row => string.Join(',', row.Select(Quote)) + "\r\n"));

    static string Quote(string cell) => cell.AsSpan().ContainsAny(",\"\r\n") ? $"\"{cell.Replace("\"", "\"\"")}\"" : cell;

    void Parse(string text)
    {
        List<string> row = [];
        var cell = new StringBuilder();
        bool isQuoted = false;
        for (int i = 0; i < text.Length; i++)
        {
            char c = text[i];
            if (c == '"' && isQuoted && i + 1 < text.Length && text[i + 1] == '"') cell.Append(text[++i]);
            else if (c == '"') isQuoted = !isQuoted;
            else if (isQuoted || c is not (',' or '\r' or '\n')) cell.Append(c);
            else if (c == ',') EndCell();
            else if (c == '\n') EndRow();
        }
        // Some programs write no line end after the last row.
        if (row.Count > 0 || cell.Length > 0) EndRow();

        void EndCell()
        {
            row.Add(cell.ToString());
            cell.Clear();
        }

        void EndRow()
        {
            EndCell();
            rows.Add(row);
            row = [];
        }
    }
}
