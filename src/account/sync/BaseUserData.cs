using System.Collections;
using System.Reflection;

namespace Zephra;

/// <summary>A record of the cloud save: the public members of a class derived from this one.</summary>
public abstract class BaseUserData
{
    /// <summary>The record's name in the cloud save. If a converter has several records, they're numbered, as in "gamedata@2".</summary>
    public string? Key { get; set; }
    public string? ConverterKey { get; set; }

    public virtual string ToJsonStr() => SimpleJsonConverter.Serialize(this);

    /// <summary>
    /// Returns whether this computer's record and the server's are equal in all members with the attribute Compared. A missing record is
    /// equal to that of a new player.
    /// </summary>
    public virtual bool Equals(BaseUserData? server)
    {
        server ??= (BaseUserData)Activator.CreateInstance(GetType())!;
        return Array.TrueForAll(GetType().GetFields(), field => !field.IsDefined(typeof(ComparedAttribute))
            || Equals(field.GetValue(this), field.GetValue(server), field.Name));
    }

    /// <summary>
    /// Compares a member of this record with that of the cloud save, and logs a difference. A list that is missing in one of them counts as
    /// equal.
    /// </summary>
    protected bool Equals(object? device, object? server, string nameOfMember)
    {
        bool isList = (device ?? server) is ICollection;
        bool isSame = isList ? device == null || server == null || Items(device).SequenceEqual(Items(server)) : Equals(device, server);
        if (isSame) return true;
        object?[] values = isList ? [] : [device, server];
        ColoredDebug.Log($"Mirrane Custom Data {GetType().Name} Compare :: not equal {nameOfMember} => {string.Join(", ", values)}",
            DebugColor.Cyan);
        AnalyticsHelper.LogEvent("DataSyncConflict", [GetType().Name, nameOfMember, .. values]);
        return false;
    }

    /// <summary>Returns the items of a list. For a list of flags, returns the positions of those that are set.</summary>
    static IEnumerable<object?> Items(object list) => list is List<bool> marks
        ? marks.Index().Where(mark => mark.Item).Select(mark => (object)mark.Index)
        : ((ICollection)list).Cast<object?>();

    /// <summary>
    /// Sets all members with the attribute Mark that are set in the same record of another save. Returns whether any were missing.
    /// </summary>
    internal bool TakeMarks(BaseUserData other)
    {
        var lacking = Array.FindAll(GetType().GetFields(),
            field => field.IsDefined(typeof(MarkAttribute)) && field.GetValue(this) is false && field.GetValue(other) is true);
        foreach (var mark in lacking) mark.SetValue(this, true);
        return lacking.Length > 0;
    }

    /// <summary>Adds the goods of a purchase that was made in another save of the player.</summary>
    internal virtual void Add(Purchase bought) { }
}
