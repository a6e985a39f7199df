using System.Text;
using Zephra.Engine;

namespace Zephra.Backends;

/// <summary>Stores the tables of the developers' tools: each sheet of a document is a CSV file in the folder "sheets".</summary>
sealed class Sheets : Service
{
    sealed record Reply(string value);

    readonly string folder;

    public Sheets(Backend backend) : base(backend, "sheets")
    {
        folder = Path.Combine(backend.Folder, "sheets");
        OnDeveloper("", async http =>
        {
            var form = await ReadForm(http.Request);
            if (Backend.InTurn(() => Do(form)) is { } value) await Write(http, new Reply(value));
            else http.Response.StatusCode = StatusCodes.Status400BadRequest;
        });
        OnDeveloper("/log.xlg", http => Backend.InTurn(() => Note(http.Request.Query)));
    }

    /// <summary>Carries out a command and returns its result. Null if the command is invalid.</summary>
    string? Do(IFormCollection form)
    {
        string file = FileOf($"{form["sheetId"]}.{form["sheetName"]}.csv");
        switch (form["order"])
        {
            case "hasSheet": return File.Exists(file) ? "true" : "false";
            case "getLastRow": return $"{Sheet.Read(file).LastRow}";
            case "createSheet":
                if (!File.Exists(file)) SafeFile.Write(file, "");
                return "true";
            case "setRow": return Json.Compact.TryRead(form["value"], out string?[]? row, out _) ? Set(file, form, [row]) : null;
            case "setRange": return Json.Compact.TryRead(form["value"], out string?[][]? rows, out _) ? Set(file, form, rows) : null;
            default: return null;
        }
    }

    static string? Set(string file, IFormCollection form, string?[][] cells)
    {
        if (cells.Length == 0 || cells.Contains(null) || !int.TryParse(form["row"], out int row)
            || !int.TryParse(form["col"], out int column)) return null;
        var sheet = Sheet.Read(file);
        if (!sheet.Set(row, column, cells)) return null;
        SafeFile.Write(file, $"{sheet}");
        return "true";
    }

    /// <summary>Adds an entry to the log of an unattended run of the solver, the game's automatic player.</summary>
    Task Note(IQueryCollection said)
    {
        Directory.CreateDirectory(folder);
        File.AppendAllText(FileOf($"{said["RunGroup"]}.log"), $"{string.Join('\t', said.Select(pair => $"{pair.Key}={pair.Value}"))}\n");
        return Task.CompletedTask;
    }

    /// <summary>
    /// Returns the path of a file in the folder "sheets". The name comes from a request, so characters that could lead elsewhere are
    /// replaced.
    /// </summary>
    string FileOf(string name)
    {
        const int longest = 100;
        var safe = new StringBuilder();
        foreach (char c in name) safe.Append(char.IsLetterOrDigit(c) || c is '.' or '-' or '_' or '#' or '&' or '@' or ' ' ? c : '_');
        return Path.Combine(folder, safe.Length > longest ? safe.ToString(safe.Length - longest, longest) : safe.ToString());
    }
}
