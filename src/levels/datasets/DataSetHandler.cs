namespace Zephra;

/// <summary>How the installations are spread over the data sets.</summary>
public sealed record DataSetHandler(DataSet[] dataSets, bool isNewUserOnly)
{
    public const string MasterName = "MASTER";

    public DataSet Master => Find(MasterName) ?? dataSets[0];

    public DataSet? Find(string postfix) => Array.Find(dataSets, set => set.postfix == postfix);

    /// <summary>Each set gets as many of the numbers as its portion says. They go from 0 to the sum of all portions.</summary>
    public DataSet Draw(int number)
    {
        foreach (var set in dataSets)
            if ((number -= set.portion) < 0) return set;
        return Master;
    }
}
