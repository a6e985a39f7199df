namespace Zephra;

/// For developers: names the data set that is played, and loads the next one.
public sealed class LevelDataSetSwitchButton : Component
{
    readonly Button button;

    /// Among what stands at the top of the lobby.
    public LevelDataSetSwitchButton(SceneObject screen)
    {
        button = screen.Button("btnDataSet", "", 178, 20, 116, 68, 20, Tone.Dusk, _ => ChangeData());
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
