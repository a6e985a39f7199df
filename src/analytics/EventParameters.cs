using System.Globalization;

namespace Zephra;

/// <summary>What an event says: values by their names, and others by their places, which each sender names in its own way.</summary>
public sealed class EventParameters : Dictionary<string, object>
{
    object?[] array = [];

    public EventParameters() { }

    EventParameters(EventParameters other) : base(other) => array = other.array;

    /// <summary>They are called "v1", "v2" and so on.</summary>
    public static EventParameters CreateDictFromValues(params ReadOnlySpan<object?> values)
    {
        var parameters = new EventParameters();
        foreach (object? value in values) parameters.Add($"v{parameters.Count + 1}", Text(value));
        return parameters;
    }

    public static EventParameters CreateFromStringDict<T>(IEnumerable<KeyValuePair<string, T>> map)
    {
        var parameters = new EventParameters();
        foreach (var (key, value) in map) parameters.Add(key, value);
        return parameters;
    }

    internal static string Text(object? value) => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";

    /// <summary>Each name can be there once.</summary>
    public new EventParameters Add(string key, object? value)
    {
        base.Add(key, value ?? "");
        return this;
    }

    /// <summary>Those without names, in the place of all before.</summary>
    public EventParameters SetValues(params ReadOnlySpan<object?> values)
    {
        array = values.ToArray();
        return this;
    }

    public EventParameters Clone() => new(this);

    /// <summary>Gives names that services don't understand another form. Fails where two are the same then.</summary>
    public void CheckAndConvert()
    {
        foreach (string key in Keys.Where(static key => !AnalyticsUtils.IsAlphanumericOrUnderscore(key)).ToArray())
        {
            Remove(key, out object? value);
            Add(AnalyticsUtils.Convert2AlphanumericOrUnderscore(key), value);
        }
    }

    /// <summary>All of them with their names, for this sender alone. Fails where it gives one that is there already.</summary>
    internal EventParameters Build(IAnalyticsSender sender)
    {
        var own = Clone().SetValues();
        foreach (var (key, value) in sender.MakeParamsFromValues(array)) own.Add(key, value);
        return own;
    }

    /// <summary>What is true of the player. The event's own words go before.</summary>
    public void AddUserProperties(IEnumerable<KeyValuePair<string, string>> userProperties)
    {
        foreach (var (key, value) in userProperties) Debugger.Assert(TryAdd(key, value), $"UserProperty Key {key}가 이미 존재합니다.");
    }

    public Dictionary<string, string> ToStringDictionary() => this.ToDictionary(static pair => pair.Key, static pair => Text(pair.Value));

    public string ToJson() => Json.Compact.Write(this);
}
