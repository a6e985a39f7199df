namespace Zephra;

/// <summary>Values of any type by key.</summary>
public interface IRecorder
{
    T Get<T>(string key, T defaultValue);

    /// <summary>False where the value can't be kept.</summary>
    bool Set<T>(string key, T value);
    bool HasKey(string key);

    /// <summary>False where there was none.</summary>
    bool DeleteKey(string key);
    void SaveAll();
}
