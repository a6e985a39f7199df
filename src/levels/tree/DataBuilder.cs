using ProtoBuf;
using ProtoBuf.Meta;

namespace Zephra;

/// <summary>Reads the files that the build has packed.</summary>
static class DataBuilder
{
    // Only few objects are read: compiling their deserializer would take longer than it saves.
    static DataBuilder() => RuntimeTypeModel.Default.AutoCompile = false;

    public static T Read<T>(string resource)
    {
        var bytes = Resources.Bytes(resource) ?? throw new FileNotFoundException($"There is no \"{resource}\"");
        try
        {
            return Serializer.Deserialize<T>(bytes.AsSpan());
        }
        catch (Exception e)
        {
            throw new InvalidDataException($"\"{resource}\" holds no {typeof(T)}", e);
        }
    }
}
