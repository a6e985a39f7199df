namespace Zephra;

/// <summary>Switches to the next data set and loads it at once.</summary>
public sealed class LevelDataSetSwitchButton(SceneObject screen) : BaseDataSetSwitchButton(screen, "btnDataSet", 178, 20)
{
    public override void Refresh()
    {
        string postfix = DataSetManager.GetPostfix();
        if (postfix != Root.postfix) LevelDataSetManager.SetPostfix(postfix, reload: true);
        Caption = postfix;
    }
}
