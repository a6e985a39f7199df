namespace Zephra;

/// <summary>Chooses the data set of the next start; the game goes on with the one that it has.</summary>
public sealed class ContentsDataSetSwitchButton(SceneObject screen) : BaseDataSetSwitchButton(screen, "btnNextDataSet", 4, 104)
{
    protected override void Refresh() => Caption = $"Next: {DataSetManager.GetPostfix()}";
}
