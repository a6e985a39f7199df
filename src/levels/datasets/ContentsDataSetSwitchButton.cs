namespace Zephra;

/// <summary>Switches to the next data set, which is loaded later.</summary>
public sealed class ContentsDataSetSwitchButton(SceneObject screen) : BaseDataSetSwitchButton(screen, "btnNextDataSet", 4, 104)
{
    public override void Refresh() => Caption = DataSetManager.GetPostfix();
}
