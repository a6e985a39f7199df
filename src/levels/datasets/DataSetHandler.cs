namespace Zephra;

/// <summary>Assigns each installation to one of the data sets.</summary>
public sealed record DataSetHandler(DataSet[] dataSets, bool isNewUserOnly)
{
    public const string MasterName = "MASTER";

    public DataSet Master => Find(MasterName) ?? dataSets[0];

    public DataSet? Find(string postfix) => Array.Find(dataSets, set => set.postfix == postfix);

    /// <summary>
    /// Returns the data set for a number. The numbers start at 0, and each data set has as many of them as its portion says.
    /// </summary>
    public DataSet Draw(int number)
    {
        foreach (var set in dataSets)
            if ((number -= set.portion) < 0) return set;
        return Master;
    }
}
