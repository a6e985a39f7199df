namespace Zephra.Engine;

/// <summary>A control that holds a value which the player or code can change.</summary>
public abstract class ValueControl<T>(T value) : Control
{
    /// <summary>
    /// The highest number of changes in a row. Otherwise, listeners that answer each change with another one would go on for ever.
    /// </summary>
    const int MaxAnswers = 8;

    T value = value, told = value;
    bool isTelling;

    /// <summary>
    /// Called with the new value after a change. If a listener sets another value, all listeners get the first one before the second.
    /// </summary>
    public Action<T>? Changed { get; set; }

    public T Value
    {
        get => value;
        set
        {
            Take(value);
            if (isTelling) return;
            isTelling = true;
            for (int i = 0; i < MaxAnswers && !Equal(this.value, told); i++)
            {
                told = this.value;
                Changed.Call(told);
            }
            isTelling = false;
        }
    }

    /// <summary>Sets the value without calling <see cref="Changed"/>.</summary>
    public void SetQuietly(T value)
    {
        Take(value);
        told = this.value;
    }

    void Take(T value)
    {
        value = Allowed(value);
        if (Equal(value, this.value)) return;
        this.value = value;
        if (Owner != null) ShowValue();
    }

    static bool Equal(T a, T b) => EqualityComparer<T>.Default.Equals(a, b);

    /// <summary>Returns the nearest allowed value.</summary>
    private protected virtual T Allowed(T value) => value;

    private protected abstract void ShowValue();

    protected internal override void OnCreated() => ShowValue();
}
