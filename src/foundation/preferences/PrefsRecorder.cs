/*
 * Maps typed values onto Preferences, which holds ints, floats and texts. Set chooses the stored
 * form by the value's runtime type, and Get chooses the matching way to read by the type of the
 * default, so both switches have to stay in step. Failures in either are logged and turned into a
 * return value. Writes are followed by no save here; callers finish with SaveAll.
 */
namespace Zephra;

/// <summary>Stores values in the player's preferences: simple types as they are, objects as JSON.</summary>
public sealed class PrefsRecorder : IRecorder
{
    public T Get<T>(string key, T defaultValue)
    {
        if (!HasKey(key)) return defaultValue;
        try
        {
            // The default picks the case. A bool comes back from an int, where only 1 is true, and
            // a date from its exact text. A text that doesn't parse throws, which ends in the
            // default below.
            object? value = defaultValue switch
            {
                int number => Preferences.GetInt(key, number),
                bool isSo => Preferences.GetInt(key, isSo ? 1 : 0) == 1,
                float number => Preferences.GetFloat(key, number),
                string text => Preferences.GetText(key, text),
                DateTime => Preferences.GetText(key).ToExactDateTime(),
                _ => Json.Compact.Read<T>(Preferences.GetText(key)),
            };
            return (T)value!;
        }
        catch (Exception e)
        {
            Debugger.Verbose($"PrefsRecorder.Get: Invalid Type. {typeof(T)}: {e.Message}");
            return defaultValue;
        }
    }

    public bool Set<T>(string key, T value)
    {
        try
        {
            switch (value)
            {
                case int number: Preferences.SetInt(key, number); break;
                case bool isSo: Preferences.SetInt(key, isSo ? 1 : 0); break;
                case float number: Preferences.SetFloat(key, number); break;
                case string text: Preferences.SetText(key, text); break;
                case DateTime date: Preferences.SetText(key, date.ToExactString()); break;
                default: Preferences.SetText(key, Json.Compact.Write(value)); break;
            }
            return true;
        }
        catch (Exception e)
        {
            Debugger.Verbose($"PrefsRecorder.Set: Invalid Type. {typeof(T)}: {e.Message}");
            return false;
        }
    }

    public bool HasKey(string key) => Preferences.Has(key);

    public bool DeleteKey(string key)
    {
        // Asked before the deletion, since afterwards the key would be gone in either case.
        bool wasThere = HasKey(key);
        Preferences.Delete(key);
        return wasThere;
    }

    public void SaveAll() => Preferences.Save();
}
