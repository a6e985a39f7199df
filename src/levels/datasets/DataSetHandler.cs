namespace Zephra;

/// <summary>Assigns each installation to one of the data sets.</summary>
public sealed record DataSetHandler(DataSet[] dataSets, bool isNewUserOnly)
{
    public const string MasterName = "MASTER";

    public DataSet Master => Find(MasterName) ?? dataSets[0];

    public DataSet? Find(string postfix) => Array.Find(dataSets, set => set.postfix == postfix);

    /// <summary>
    /// Returns the data set for a number from 0 to the sum of all portions, less 1. The portion of a set is how many of these numbers lead
    /// to it.
    /// </summary>
    public DataSet Draw(int number)
    {
        foreach (var set in dataSets)
            if ((number -= set.portion) < 0) return set;
        return Master;
    }
}
