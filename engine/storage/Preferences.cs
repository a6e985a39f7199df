namespace Zephra.Engine;

/// <summary>The player's ints, floats and texts by key, for all threads. Saving costs so little that it can follow every change.</summary>
public static class Preferences
{
    static PreferenceStore store = new(Folders.Data);

    /// <summary>Loads the preferences of a folder, as at the program's start.</summary>
    public static void Open(string folder)
    {
        store.Close();
        store = new(folder);
    }

    /// <summary>Whether the last write to the disk failed. Changes are kept in memory, and the store tries again.</summary>
    public static bool IsRefused => store.IsRefused;

    /// <summary>The number of saves so far that had changes to write.</summary>
    public static int Saves => store.Saves;

    /// <summary>Returns the int of this key. Returns the fallback if there's none, or if the value has another type.</summary>
    public static int GetInt(string key, int fallback = 0) => store.GetInt(key, fallback);
    public static float GetFloat(string key, float fallback = 0) => store.GetFloat(key, fallback);
    public static string GetText(string key, string fallback = "") => store.GetText(key, fallback);

    public static void SetInt(string key, int value) => store.SetInt(key, value);
    public static void SetFloat(string key, float value) => store.SetFloat(key, value);
    public static void SetText(string key, string? value) => store.SetText(key, value);

    /// <summary>Returns the int, float or text of this key, or null.</summary>
    public static object? Find(string key) => store.Find(key);
    public static void Set(string key, object value) => store.Set(key, value);

    public static bool Has(string key) => store.Has(key);

    /// <summary>Returns all keys that begin with this text.</summary>
    public static string[] KeysFrom(string beginning) => store.KeysFrom(beginning);

    public static void Delete(string key) => store.Delete(key);
    public static void DeleteAll() => store.DeleteAll();
    public static void DeleteAllBut(Func<string, bool> stays) => store.DeleteAllBut(stays);

    /// <summary>Returns a copy of all values by key, for <see cref="Restore"/>.</summary>
    public static IReadOnlyDictionary<string, object> Copy() => store.Copy();
    public static void Restore(IReadOnlyDictionary<string, object> copy) => store.Restore(copy);

    /// <summary>Lets an action write values that belong together: after a crash, either all of them are there or none.</summary>
    public static void Together(Action write) => store.Together(write);

    public static void Save() => store.Save();
    public static void Flush() => store.Flush();
}
