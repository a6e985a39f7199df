namespace Zephra;

/// <summary>Tables of records. Each is read once, from the resource that has the name of its record type.</summary>
public sealed class VarlunManager : Singleton<VarlunManager>
{
    readonly Dictionary<Type, object> runtimeData = [];

    public IReadOnlyList<T> GetData<T>()
    {
        if (runtimeData.TryGetValue(typeof(T), out var data)) return (T[])data;
        string name = $"Varlun/{typeof(T).Name}.json";
        var read = Json.Compact.Read<T[]>(Resources.Text(name) ?? throw new FileNotFoundException($"There is no table \"{name}\""))!;
        runtimeData.Add(typeof(T), read);
        return read;
    }
}
