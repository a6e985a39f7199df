namespace Zephra;

/// Values of any type by key.
public interface IRecorder
{
    T Get<T>(string key, T defaultValue);

    /// False where the value can't be kept.
    bool Set<T>(string key, T value);
    bool HasKey(string key);

    /// False where there was none.
    bool DeleteKey(string key);
    void SaveAll();
}
