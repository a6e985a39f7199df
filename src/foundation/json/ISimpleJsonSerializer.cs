namespace Zephra;

/// <summary>Writes objects as JSON and reads them back, by whatever library.</summary>
public interface ISimpleJsonSerializer
{
    string Serialize(object? o);

    /// <summary>Fails where the text isn't a T.</summary>
    T? Deserialize<T>(string jsonString);
}
