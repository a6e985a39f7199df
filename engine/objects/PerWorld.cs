namespace Zephra.Engine;

/// Something that is remembered of the world outside of its objects. It begins anew with an empty world, when it's next asked for.
///
///     static readonly PerWorld<List<string>> names = new(() => []);
public class PerWorld<T>(Func<T> begin)
{
    T value = default!;
    int version = -1;

    /// With the type's default to begin with.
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
