namespace Zephra;

/// <summary>Sets the data set from which levels are loaded.</summary>
public static class LevelDataSetManager
{
    /// <summary>Sets the data set. With `reload`, the running game loads its levels at once.</summary>
    public static void SetPostfix(string postfix, bool reload)
    {
        Root.SetPostfix(postfix);
        if (reload) Root.Reload();
    }
}
