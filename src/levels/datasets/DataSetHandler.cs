namespace Zephra;

/// <summary>The variants of the game's data for A/B tests. Each installation uses one of them.</summary>
public sealed record DataSetHandler(DataSet[] dataSets, bool isNewUserOnly)
{
    public const string MasterName = "MASTER";

    public DataSet Master => Find(MasterName) ?? dataSets[0];

    public DataSet? Find(string postfix) => Array.Find(dataSets, set => set.postfix == postfix);

    /// <summary>
    /// Returns the data set for an installation's number. If the first set has a portion of 50, it gets the numbers 0 to 49, and so on.
    /// </summary>
    public DataSet Draw(int number)
    {
        foreach (var set in dataSets)
            if ((number -= set.portion) < 0) return set;
        return Master;
    }
}
