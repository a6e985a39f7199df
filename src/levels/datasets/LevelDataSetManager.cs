namespace Zephra;

/// <summary>Tells the levels which data set they are from.</summary>
public static class LevelDataSetManager
{
    /// <summary>The running game plays it at once where it's loaded anew.</summary>
    public static void SetPostfix(string postfix, bool reload)
    {
        Root.SetPostfix(postfix);
        if (reload) Root.Reload();
    }
}
