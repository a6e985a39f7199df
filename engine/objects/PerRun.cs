namespace Zephra.Engine;

/// <summary>
/// A static value for one run of the program. Each test counts as a run, too. In each run, the value is created anew when it's first read.
/// <code>static readonly PerRun&lt;List&lt;string>> names = new(() => []);</code>
/// </summary>
public class PerRun<T>(Func<T> begin)
{
    T value = default!;
    int version = -1;

    /// <summary>Begins with the type's default value.</summary>
    public PerRun() : this(() => default!) { }

    public ref T Value
    {
        get
        {
            if (version != Version)
            {
                value = begin();
                version = Version;
            }
            return ref value;
        }
    }

    protected virtual int Version => World.Resets;
}
