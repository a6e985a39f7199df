namespace Zephra;

/// <summary>Parts of one kind that are asked in turn. A list that derives from it names them.</summary>
public abstract class BaseInterfaceList<T>
{
    protected List<T> Items { get; } = [];

    public void Traverse(Action<T> action) => Items.ForEach(action);
}
