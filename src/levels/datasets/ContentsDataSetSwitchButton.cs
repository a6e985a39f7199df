namespace Zephra;

/// <summary>Switches to the next data set, but doesn't load its levels yet.</summary>
public sealed class ContentsDataSetSwitchButton(SceneObject screen) : BaseDataSetSwitchButton(screen, "btnNextDataSet", 4, 104)
{
    public override void Refresh() => Caption = DataSetManager.GetPostfix();
}
