namespace Zephra;

/// <summary>A list of objects of one kind, which are asked one after the other. A derived class names them.</summary>
public abstract class BaseInterfaceList<T>
{
    protected List<T> Items { get; } = [];

    public void Traverse(Action<T> action) => Items.ForEach(action);
}
