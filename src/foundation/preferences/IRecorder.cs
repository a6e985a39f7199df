namespace Zephra;

/// <summary>Stores values of any type by key.</summary>
public interface IRecorder
{
    T Get<T>(string key, T defaultValue);

    /// <summary>Returns false if the value can't be stored.</summary>
    bool Set<T>(string key, T value);
    bool HasKey(string key);

    /// <summary>Returns false if there was no such value.</summary>
    bool DeleteKey(string key);
    void SaveAll();
}
