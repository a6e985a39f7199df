namespace Zephra;

/// <summary>The base of developers' buttons that show the name of the data set in use, and switch to the next one.</summary>
public abstract class BaseDataSetSwitchButton : Component
{
    readonly Button button;

    /// <summary>Adds the button to the lobby's home tab.</summary>
    protected BaseDataSetSwitchButton(SceneObject screen, string name, float x, float y)
    {
        button = screen.Button(name, "", x, y, 116, 68, 20, Tone.Dusk, _ =>
        {
            ChangeData();
            Refresh();
        });
        button.Owner.Add(this);
    }

    protected string Caption { set => button.Caption.Text = value; }

    public void SetActive(bool isActive)
    {
        Owner.Active = isActive;
        if (isActive) Refresh();
    }

    public virtual void ChangeData() => DataSetManager.ChangeToNextDataSet();
    public abstract void Refresh();
}
