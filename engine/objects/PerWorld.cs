namespace Zephra.Engine;

/// <summary>
/// A static value that lasts until <see cref="World.Reset"/>: a test finds nothing that the last one left there. The value is made when
/// it's first read.
/// <code>static readonly PerWorld&lt;List&lt;string>> names = new(() => []);</code>
/// </summary>
public class PerWorld<T>(Func<T> begin)
{
    T value = default!;
    int version = -1;

    /// <summary>Begins with the type's default value.</summary>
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
