namespace Zephra;

/// <summary>The parameters of an event. Some have names. Others only have a position, and each sender gives them names.</summary>
public sealed class EventParameters : Dictionary<string, object>
{
    object?[] array = [];

    public EventParameters() { }

    EventParameters(EventParameters other) : base(other) => array = other.array;

    /// <summary>Creates parameters from values, which get the names "v1", "v2" and so on.</summary>
    public static EventParameters CreateDictFromValues(params ReadOnlySpan<object?> values)
    {
        var parameters = new EventParameters();
        foreach (object? value in values) parameters.Add($"v{parameters.Count + 1}", $"{value}");
        return parameters;
    }

    public static EventParameters CreateFromStringDict<T>(IEnumerable<KeyValuePair<string, T>> map)
    {
        var parameters = new EventParameters();
        foreach (var (key, value) in map) parameters.Add(key, value);
        return parameters;
    }

    /// <summary>Adds a parameter. Throws if its name is taken.</summary>
    public new EventParameters Add(string key, object? value)
    {
        base.Add(key, value ?? "");
        return this;
    }

    /// <summary>Replaces all parameters that have no names.</summary>
    public EventParameters SetValues(params ReadOnlySpan<object?> values)
    {
        array = values.ToArray();
        return this;
    }

    public EventParameters Clone() => new(this);

    /// <summary>Changes names that services don't accept. Throws if two names are the same afterwards.</summary>
    public void CheckAndConvert()
    {
        foreach (string key in Keys.Where(key => !AnalyticsUtils.IsAlphanumericOrUnderscore(key)).ToArray())
        {
            Remove(key, out object? value);
            Add(AnalyticsUtils.Convert2AlphanumericOrUnderscore(key), value);
        }
    }

    /// <summary>Returns a copy for one sender, in which all parameters have names. Throws if two names are the same.</summary>
    internal EventParameters Build(IAnalyticsSender sender)
    {
        var own = Clone().SetValues();
        foreach (var (key, value) in sender.MakeParamsFromValues(array)) own.Add(key, value);
        return own;
    }

    /// <summary>Adds properties of the player. The event's own parameters take precedence.</summary>
    public void AddUserProperties(IEnumerable<KeyValuePair<string, string>> userProperties)
    {
        foreach (var (key, value) in userProperties) Debugger.Assert(TryAdd(key, value), $"UserProperty Key {key}가 이미 존재합니다.");
    }

    public Dictionary<string, string> ToStringDictionary() => this.ToDictionary(pair => pair.Key, pair => $"{pair.Value}");

    public string ToJson() => Json.Compact.Write(this);
}
