namespace Zephra;

/// <summary>Steps to the next data set without loading it.</summary>
public sealed class ContentsDataSetSwitchButton(SceneObject screen) : BaseDataSetSwitchButton(screen, "btnNextDataSet", 4, 104)
{
    public override void Refresh() => Caption = DataSetManager.GetPostfix();
}
