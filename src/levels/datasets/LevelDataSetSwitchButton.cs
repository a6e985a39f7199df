namespace Zephra;

/// For developers: names the data set that is played, and loads the next one.
public sealed class LevelDataSetSwitchButton : Component
{
    readonly Button button;

    /// At the left edge of a screen.
    public LevelDataSetSwitchButton(SceneObject screen)
    {
        button = screen.Button("btnDataSet", "", 14, 196, 140, 72, 22, Tone.Dusk, _ => ChangeData());
        button.Caption.Text = Root.postfix;
        button.Owner.Add(this);
    }

    void ChangeData()
    {
        DataSetManager.ChangeToNextDataSet();
        Root.SetPostfix(DataSetManager.GetPostfix());
        Root.Reload();
        button.Caption.Text = Root.postfix;
    }
}
