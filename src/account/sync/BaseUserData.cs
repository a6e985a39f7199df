using System.Collections;
using System.Reflection;

namespace Zephra;

/// <summary>A part of the player's progress as the server keeps it: the public members of a class derived from this one.</summary>
public abstract class BaseUserData
{
    /// <summary>The record's name on the server. A converter that has several numbers them, as in "gamedata@2".</summary>
    public string? Key { get; set; }
    public string? ConverterKey { get; set; }

    public virtual string ToJsonStr() => SimpleJsonConverter.Serialize(this);

    /// <summary>By what is marked as Compared, this one being the device's. A new player has none of it.</summary>
    public virtual bool Equals(BaseUserData? server) => Array.TrueForAll(GetType().GetFields(), field =>
        !field.IsDefined(typeof(ComparedAttribute))
        || Equals(field.GetValue(this), server == null ? null : field.GetValue(server), field.Name));

    protected bool Equals(object? device, object? server, string nameOfMember)
    {
        bool isSame = device is ICollection || server is ICollection ? Items(device).SequenceEqual(Items(server))
            : Equals(Known(device), Known(server));
        if (isSame) return true;
        object?[] values = (device ?? server) is ICollection ? [] : [device, server];
        ColoredDebug.Log($"Mirrane Custom Data {GetType().Name} Compare :: not equal {nameOfMember} => {string.Join(", ", values)}",
            DebugColor.Cyan);
        AnalyticsHelper.LogEvent("DataSyncConflict", [GetType().Name, nameOfMember, .. values]);
        return false;
    }

    static object? Known(object? value) => value is 0 or false or "" ? null : value;

    /// <summary>Of marks, only the places of those that are set.</summary>
    static IEnumerable<object?> Items(object? list) => list is List<bool> marks
        ? marks.Index().Where(static mark => mark.Item).Select(static mark => (object)mark.Index)
        : (list as ICollection)?.Cast<object?>() ?? [];

    /// <summary>Something that was bought in another game of the player's is his in this one, too.</summary>
    internal virtual void Add(Purchase bought) { }
}
