namespace Zephra;

/// <summary>Writes objects as JSON and reads them back.</summary>
public interface ISimpleJsonSerializer
{
    string Serialize(object? o);

    /// <summary>Throws if the text isn't a T.</summary>
    T? Deserialize<T>(string jsonString);
}
