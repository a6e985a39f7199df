namespace Zephra;

/// <summary>Sets the data set from which levels are loaded.</summary>
public static class LevelDataSetManager
{
    /// <summary>Sets the data set. With `reload`, the game loads the levels of that set at once.</summary>
    public static void SetPostfix(string postfix, bool reload)
    {
        Root.SetPostfix(postfix);
        if (reload) Root.Reload();
    }
}
