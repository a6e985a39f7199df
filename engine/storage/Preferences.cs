namespace Zephra.Engine;

/// <summary>The player's ints, floats and texts by key, from any thread. Saving is cheap enough to do after every write.</summary>
public static class Preferences
{
    static PreferenceStore store = new(Folders.Data);

    /// <summary>Goes on with what a folder holds on the disk, as after a new start.</summary>
    public static void Open(string folder)
    {
        store.Close();
        store = new(folder);
    }

    /// <summary>What the player reaches can't be kept at the moment; the store goes on trying.</summary>
    public static bool IsRefused => store.IsRefused;

    /// <summary>How often something new was saved.</summary>
    public static int Saves => store.Saves;

    /// <summary>The fallback also answers for a value of another type.</summary>
    public static int GetInt(string key, int fallback = 0) => store.GetInt(key, fallback);
    public static float GetFloat(string key, float fallback = 0) => store.GetFloat(key, fallback);
    public static string GetText(string key, string fallback = "") => store.GetText(key, fallback);

    public static void SetInt(string key, int value) => store.SetInt(key, value);
    public static void SetFloat(string key, float value) => store.SetFloat(key, value);
    public static void SetText(string key, string? value) => store.SetText(key, value);

    /// <summary>An int, a float or a text; null where there's none.</summary>
    public static object? Find(string key) => store.Find(key);
    public static void Set(string key, object value) => store.Set(key, value);

    public static bool Has(string key) => store.Has(key);

    /// <summary>Of all values whose keys begin like this.</summary>
    public static string[] KeysFrom(string beginning) => store.KeysFrom(beginning);

    public static void Delete(string key) => store.Delete(key);
    public static void DeleteAll() => store.DeleteAll();
    public static void DeleteAllBut(Func<string, bool> stays) => store.DeleteAllBut(stays);

    /// <summary>Everything as it is now, by key, and back to it.</summary>
    public static IReadOnlyDictionary<string, object> Copy() => store.Copy();
    public static void Restore(IReadOnlyDictionary<string, object> copy) => store.Restore(copy);

    /// <summary>What is written in the meantime reaches the disk as one: after a crash either all of it is there or nothing.</summary>
    public static void Together(Action write) => store.Together(write);

    public static void Save() => store.Save();
    public static void Flush() => store.Flush();
}
