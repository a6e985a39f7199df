namespace Zephra.Engine;

/// <summary>
/// A static value that lasts as long as the world: after a reset, as before each test, it's created anew when it's next used.
/// <code>static readonly PerWorld&lt;List&lt;string>> names = new(() => []);</code>
/// </summary>
public class PerWorld<T>(Func<T> begin)
{
    T value = default!;
    int version = -1;

    /// <summary>The value begins as its type's default.</summary>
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
