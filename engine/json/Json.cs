using System.Diagnostics.CodeAnalysis;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Zephra.Engine;

/// <summary>
/// One way of writing objects as JSON and reading them back. Public fields are written in the order they're declared, then properties;
/// enums are numbers. Reading takes names in any case, skips what the type doesn't have and leaves what the text doesn't have as the
/// constructor made it. Text that looks like a date stays text unless it's read into a date.
/// </summary>
public sealed class Json
{
    /// <summary>One line with every member: for back ends and records.</summary>
    public static readonly Json Compact = new(new());

    /// <summary>One line without empty texts and nulls: for progress that is saved in thousands of small records.</summary>
    public static readonly Json Saved = new(new() { NullValueHandling = NullValueHandling.Ignore, ContractResolver = new FilledMembers() });

    readonly JsonSerializerSettings settings;

    Json(JsonSerializerSettings settings)
    {
        this.settings = settings;
        settings.DateParseHandling = DateParseHandling.None;
        // Else a list read from the text would be added to the one the constructor made.
        settings.ObjectCreationHandling = ObjectCreationHandling.Replace;
    }

    /// <summary>
    /// Indented, with the type's name where a member holds another type than declared. Only the types given here can be named.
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

    /// <summary>Fails with a JsonException when the text isn't a T. Empty text is null.</summary>
    public T? Read<T>(string text) => JsonConvert.DeserializeObject<T>(text, settings);

    /// <summary>
    /// What the game ships as JSON. Where that's missing or damaged an error line says so, and the caller's own takes its place.
    /// </summary>
    public T ReadResource<T>(string name, T instead)
    {
        if (TryRead(Resources.Text(name), out T? value, out string error)) return value;
        Log.Error($"{name} is missing or damaged: {error}");
        return instead;
    }

    /// <summary>For callers that look into the text first.</summary>
    public T? Read<T>(JObject tree) => tree.ToObject<T>(JsonSerializer.Create(settings));

    public static JObject ReadTree(string text)
    {
        using var reader = new JsonTextReader(new StringReader(text)) { DateParseHandling = DateParseHandling.None };
        return JObject.Load(reader);
    }

    /// <summary>False, with the reason, when the text holds no T.</summary>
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
