namespace Zephra;

/// <summary>Decides which data set this installation uses. A developer can pin another one.</summary>
public static class DataSetManager
{
    static readonly Kept<string> pin = new("DataSet_ManualSet", "") { StaysHere = true };

    /// <summary>The data sets of the game. Without the resource there's only one, for all players.</summary>
    public static DataSetHandler DataSetHandler { get; internal set; } =
        Json.Compact.ReadResource("datasetmanager.json", new DataSetHandler([new(DataSetHandler.MasterName, 100)], isNewUserOnly: true));

    public static IReadOnlyList<DataSet> Sets => DataSetHandler.dataSets;

    public static DataSet CurrentSet => DataSetHandler.Find(ManualPostfix)
        ?? (DataSetHandler.isNewUserOnly && IsOldPlayer ? DataSetHandler.Master
            : DataSetHandler.Draw(GetUniqueIndex(Sets.Sum(set => set.portion))));

    public static string GetPostfix() => CurrentSet.postfix;

    public static bool IsOldPlayer => App.Version != Profile.InstallVersion;

    /// <summary>The data set that a developer has pinned. Empty if there's none. Setting an unknown name removes the pin.</summary>
    public static string ManualPostfix { get => pin.Value; set => pin.Value = DataSetHandler.Find(value)?.postfix ?? ""; }

    /// <summary>Returns this installation's number, modulo `max` unless that is 0. The number never changes.</summary>
    public static int GetUniqueIndex(int max)
    {
        int number = Profile.VID.Sum(letter => letter);
        return max == 0 ? number : number % max;
    }

    public static void ChangeToNextDataSet() =>
        ManualPostfix = Sets[(Array.IndexOf(DataSetHandler.dataSets, CurrentSet) + 1) % Sets.Count].postfix;
}
