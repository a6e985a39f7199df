namespace Zephra;

/// <summary>Tells the level data which data set to use.</summary>
public static class LevelDataSetManager
{
    /// <summary>Sets the data set by its name. With reload, the running game uses it at once.</summary>
    public static void SetPostfix(string postfix, bool reload)
    {
        Root.SetPostfix(postfix);
        if (reload) Root.Reload();
    }
}
