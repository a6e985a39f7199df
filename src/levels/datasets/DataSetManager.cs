using System.Text;

namespace Zephra;

/// <summary>Decides which data set this installation plays: always the same one, until a developer pins another.</summary>
public static class DataSetManager
{
    static readonly Kept<string> pin = new("DataSet_ManualSet", "") { StaysHere = true };

    /// <summary>Without the resource everyone plays the same data.</summary>
    public static DataSetHandler DataSetHandler { get; internal set; } =
        Json.Compact.ReadResource("datasetmanager.json", new DataSetHandler([new(DataSetHandler.MasterName, 100)], isNewUserOnly: true));

    public static IReadOnlyList<DataSet> Sets => DataSetHandler.dataSets;

    public static DataSet CurrentSet => DataSetHandler.Find(ManualPostfix)
        ?? (DataSetHandler.isNewUserOnly && IsOldPlayer ? DataSetHandler.Master
            : DataSetHandler.Draw(GetUniqueIndex(Sets.Sum(set => set.portion))));

    public static string GetPostfix() => CurrentSet.postfix;

    public static bool IsOldPlayer => App.Version != Profile.InstallVersion;

    /// <summary>The pinned set; empty when none is. What names no set takes the pin away.</summary>
    public static string ManualPostfix { get => pin.Value; set => pin.Value = DataSetHandler.Find(value)?.postfix ?? ""; }

    /// <summary>This installation's number below a limit, always the same; the whole number where the limit is 0.</summary>
    public static int GetUniqueIndex(int max)
    {
        int number = Encoding.ASCII.GetBytes(Profile.VID).Sum(letter => letter);
        return max == 0 ? number : number % max;
    }

    public static void ChangeToNextDataSet() =>
        ManualPostfix = Sets[(Array.IndexOf(DataSetHandler.dataSets, CurrentSet) + 1) % Sets.Count].postfix;
}
