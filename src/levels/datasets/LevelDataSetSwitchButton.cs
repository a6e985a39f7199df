namespace Zephra;

/// <summary>Loads the data set at once.</summary>
public sealed class LevelDataSetSwitchButton(SceneObject screen) : BaseDataSetSwitchButton(screen, "btnDataSet", 178, 20)
{
    protected override void ChangeData()
    {
        base.ChangeData();
        DataSetManager.Apply();
    }

    protected override void Refresh() => Caption = Root.postfix;
}
