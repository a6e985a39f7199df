namespace Zephra.Engine;

/// <summary>
/// Lets the player choose one of several texts from a list, which opens below the object's box, or above it if there's no room below. The
/// list is a child with a layout; an option is a button with a label.
/// </summary>
public sealed class DropDown(Label caption, SceneObject list, Func<SceneObject> buildOption) : ValueControl<int>(0)
{
    readonly Canvas listCanvas = new();

    /// <summary>
    /// The texts to choose from. After a change, the option with the same index is chosen, or the last one if there are fewer, and
    /// <see cref="ValueControl{T}.Changed"/> isn't called.
    /// </summary>
    public IReadOnlyList<string> Options
    {
        get;
        set
        {
            field = value;
            SetQuietly(Value);
            ShowValue();
        }
    } = [];

    private protected override int Allowed(int value) => Math.Clamp(value, 0, Math.Max(0, Options.Count - 1));

    private protected override void ShowValue() => caption.Text = Options.Count > 0 ? Options[Value] : "";

    protected internal override void OnCreated()
    {
        list.Active = false;
        list.Add(listCanvas);
        list.Add(new TouchArea(Canvas.Height)); // a tap beside the list comes to this control and closes the list
        base.OnCreated();
    }

    private protected override void Use()
    {
        if (list.Active) Close();
        else Open();
    }

    void Open()
    {
        for (int i = 0; i < Options.Count; i++)
        {
            int option = i;
            var button = buildOption();
            button.All<Label>().First().Text = Options[i];
            button.Get<Button>()!.Tapped += _ => Choose(option);
            list.Add(button);
        }
        listCanvas.Order = (Owner.GetUpwards<Canvas>()?.Order ?? 0) + 1;
        Hang(below: true);
        list.Active = true;
        list.Get<Layout>()?.ArrangeNow();
        if (list.WorldPosition.Y - list.Height * list.WorldScale.Y < -View.HalfHeight) Hang(below: false);
    }

    void Hang(bool below)
    {
        list.Anchors = Anchors.At(0.5f, below ? 0 : 1);
        list.Pivot = new(0.5f, below ? 1 : 0);
        list.Offset = default;
    }

    void Choose(int option)
    {
        Close();
        Value = option;
    }

    public void Close()
    {
        bool isByKeyboard = Focus.Current is Button option && option.Owner.Parent == list;
        list.Active = false;
        foreach (var button in list.All<Button>(withInactive: true)) button.Owner.Destroy();
        if (isByKeyboard) Focus.Current = this;
    }

    protected internal override void OnDisabled()
    {
        if (list.Active) Close();
        base.OnDisabled();
    }

    /// <summary>Changes the choice by the arrow keys, without opening the list.</summary>
    public override bool OnKey(Key key)
    {
        if (list.Active || key is not (Key.Up or Key.Down)) return base.OnKey(key);
        Value += key == Key.Down ? 1 : -1;
        return true;
    }
}
