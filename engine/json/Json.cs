using System.Diagnostics.CodeAnalysis;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Zephra.Engine;

/// <summary>
/// Writes objects as JSON and reads them back. Public fields are written in the order in which they're declared, then properties; enums are
/// numbers. When reading, upper and lower case make no difference, unknown members are skipped, and missing ones keep what the constructor
/// gave them. Text that looks like a date stays text unless the member is a date.
/// </summary>
public sealed class Json
{
    /// <summary>Writes everything on one line, with all members.</summary>
    public static readonly Json Compact = new(new());

    /// <summary>
    /// Writes everything on one line, without empty texts and nulls: for progress that is saved in thousands of small records.
    /// </summary>
    public static readonly Json Saved = new(new() { NullValueHandling = NullValueHandling.Ignore, ContractResolver = new FilledMembers() });

    readonly JsonSerializerSettings settings;

    Json(JsonSerializerSettings settings)
    {
        this.settings = settings;
        settings.DateParseHandling = DateParseHandling.None;
        // Without this, a list that is read would be appended to the one that the constructor has made.
        settings.ObjectCreationHandling = ObjectCreationHandling.Replace;
    }

    /// <summary>
    /// Writes indented JSON. If a value's type differs from the declared type of its member, the value's type is named in the JSON. Only
    /// the given types can be named.
    /// </summary>
    public static Json Typed(params Type[] types) => new(new()
    {
        Formatting = Formatting.Indented,
        NullValueHandling = NullValueHandling.Ignore,
        ReferenceLoopHandling = ReferenceLoopHandling.Ignore,
        TypeNameHandling = TypeNameHandling.Auto,
        SerializationBinder = new ClosedTypes(types),
    });

    public string Write(object? value) => JsonConvert.SerializeObject(value, settings);

    /// <summary>Converts a text to an object. Throws a JsonException if the text isn't a T. Returns null for an empty text.</summary>
    public T? Read<T>(string text) => JsonConvert.DeserializeObject<T>(text, settings);

    /// <summary>
    /// Reads a JSON file that the game ships. If it's missing or damaged, an error is logged, and the fallback is returned.
    /// </summary>
    public T ReadResource<T>(string name, T instead)
    {
        if (TryRead(Resources.Text(name), out T? value, out string error)) return value;
        Log.Error($"{name} is missing or damaged: {error}");
        return instead;
    }

    /// <summary>Converts parsed JSON to an object, for callers that have to look into the JSON to find out its type.</summary>
    public T? Read<T>(JObject tree) => tree.ToObject<T>(JsonSerializer.Create(settings));

    public static JObject ReadTree(string text)
    {
        using var reader = new JsonTextReader(new StringReader(text)) { DateParseHandling = DateParseHandling.None };
        return JObject.Load(reader);
    }

    /// <summary>Converts a text to an object. Returns false, and the reason, if the text isn't a T.</summary>
    public bool TryRead<T>(string? text, [NotNullWhen(true)] out T? value, out string error)
    {
        value = default;
        error = "There is no value in it";
        try
        {
            value = Read<T>(text ?? "");
            return value != null;
        }
        catch (Exception e)
        {
            error = e.Message;
            return false;
        }
    }
}
