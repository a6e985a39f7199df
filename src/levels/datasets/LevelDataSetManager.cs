namespace Zephra;

/// <summary>Tells the level data which data set to use.</summary>
public static class LevelDataSetManager
{
    /// <summary>With reload the running game uses the new set at once.</summary>
    public static void SetPostfix(string postfix, bool reload)
    {
        Root.SetPostfix(postfix);
        if (reload) Root.Reload();
    }
}
