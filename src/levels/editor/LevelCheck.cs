using System.Text;

namespace Zephra;

/// <summary>Describes the faults that keep a level from being saved. A level with other faults can be saved and mended later.</summary>
public static class LevelCheck
{
    /// <summary>Returns the text for the user, or null if the level may be saved.</summary>
    public static string? Describe(LevelFault[] faults, LevelData level)
    {
        var text = new StringBuilder();
        Section("OverLife", LevelFaultKind.OverLife, fault => $"{Place(fault)} : {level.tiles[fault.Cell].life}");
        Section("Unmovable", LevelFaultKind.Unmovable, fault => $"{Place(fault)} : {level.tiles[fault.Cell].type} TYPE");
        Section("NotFound", LevelFaultKind.NoKey, _ => "Not Found Key");
        return text.Length == 0 ? null : $"{text}";

        string Place(LevelFault fault) => $"[ {fault.Cell % level.width + 1} , {fault.Cell / level.width + 1} ]";

        void Section(string title, LevelFaultKind kind, Func<LevelFault, string> describe)
        {
            LevelFault[] found = Array.FindAll(faults, fault => fault.Kind == kind);
            if (found.Length == 0) return;
            if (text.Length > 0) text.Append("\n\n");
            text.Append($"***** {title} Error *****");
            foreach (var fault in found) text.Append($"\n{describe(fault)}");
        }
    }
}
