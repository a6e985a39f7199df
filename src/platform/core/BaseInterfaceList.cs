namespace Zephra;

/// <summary>The base of lists whose items are called one after the other. A derived class fills the list.</summary>
public abstract class BaseInterfaceList<T>
{
    protected List<T> Items { get; } = [];

    public void Traverse(Action<T> action) => Items.ForEach(action);
}
