namespace Zephra.Engine;

/// <summary>
/// Something that is remembered of the world outside of its objects. It begins anew with an empty world, when it's next asked for.
/// <code>static readonly PerWorld&lt;List&lt;string>> names = new(() => []);</code>
/// </summary>
public class PerWorld<T>(Func<T> begin)
{
    T value = default!;
    int version = -1;

    /// <summary>With the type's default to begin with.</summary>
    public PerWorld() : this(static () => default!) { }

    public ref T Value
    {
        get
        {
            if (version != Version) (version, value) = (Version, begin());
            return ref value;
        }
    }

    protected virtual int Version => World.Version;
}
