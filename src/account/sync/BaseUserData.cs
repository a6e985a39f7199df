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

    /// <summary>By what is marked as Compared, this one being the device's. Without a record it's as with a new player's.</summary>
    public virtual bool Equals(BaseUserData? server)
    {
        server ??= (BaseUserData)Activator.CreateInstance(GetType())!;
        return Array.TrueForAll(GetType().GetFields(), field => !field.IsDefined(typeof(ComparedAttribute))
            || Equals(field.GetValue(this), field.GetValue(server), field.Name));
    }

    /// <summary>A list that one of them doesn't have tells nothing.</summary>
    protected bool Equals(object? device, object? server, string nameOfMember)
    {
        bool isSame = (device ?? server) is ICollection ? device == null || server == null || Items(device).SequenceEqual(Items(server))
            : Equals(device, server);
        if (isSame) return true;
        object?[] values = (device ?? server) is ICollection ? [] : [device, server];
        ColoredDebug.Log($"Mirrane Custom Data {GetType().Name} Compare :: not equal {nameOfMember} => {string.Join(", ", values)}",
            DebugColor.Cyan);
        AnalyticsHelper.LogEvent("DataSyncConflict", [GetType().Name, nameOfMember, .. values]);
        return false;
    }

    /// <summary>Of marks, only the places of those that are set.</summary>
    static IEnumerable<object?> Items(object list) => list is List<bool> marks
        ? marks.Index().Where(static mark => mark.Item).Select(static mark => (object)mark.Index)
        : ((ICollection)list).Cast<object?>();

    /// <summary>Marks here what is marked in the same record of another game. True where something was lacking.</summary>
    internal bool TakeMarks(BaseUserData other)
    {
        var lacking = Array.FindAll(GetType().GetFields(),
            field => field.IsDefined(typeof(MarkAttribute)) && field.GetValue(this) is false && field.GetValue(other) is true);
        foreach (var mark in lacking) mark.SetValue(this, true);
        return lacking.Length > 0;
    }

    /// <summary>Something that was bought in another game of the player's is his in this one, too.</summary>
    internal virtual void Add(Purchase bought) { }
}
