namespace Zephra.Engine;

/// <summary>A control that holds a value which the player or code can change.</summary>
public abstract class ValueControl<T>(T value) : Control
{
    /// <summary>Listeners that answer each change with another one are stopped after this many changes.</summary>
    const int MaxAnswers = 8;

    T value = value, told = value;
    bool isTelling;

    /// <summary>
    /// Called for every change. If a listener sets another value, that is reported when all listeners have got the first one.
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

    /// <summary>The nearest value that is allowed.</summary>
    private protected virtual T Allowed(T value) => value;

    private protected abstract void ShowValue();

    protected internal override void OnCreated() => ShowValue();
}
