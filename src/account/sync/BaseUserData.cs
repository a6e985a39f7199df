using System.Collections;
using System.Reflection;

namespace Zephra;

/// <summary>A part of the player's progress as the server keeps it: the public members of a class derived from this one.</summary>
public abstract class BaseUserData
{
    /// <summary>
    /// What the record is called on the server, and what its converter is: one that has several records numbers them, as in "gamedata@2".
    /// </summary>
    public string? Key { get; set; }
    public string? ConverterKey { get; set; }

    public virtual string ToJsonStr() => SimpleJsonConverter.Serialize(this);

    /// <summary>
    /// By what is marked as Compared, this one being the device's. The first that differs is told to those who wonder why players are
    /// asked.
    /// </summary>
    public virtual bool Equals(BaseUserData server) => Array.TrueForAll(GetType().GetFields(),
        field => !field.IsDefined(typeof(ComparedAttribute)) || Equals(field.GetValue(this), field.GetValue(server), field.Name));

    protected bool Equals(object? device, object? server, string nameOfMember)
    {
        bool isSame = device is ICollection ours && server is ICollection theirs
            ? ours.Cast<object>().SequenceEqual(theirs.Cast<object>()) : Equals(device, server);
        if (isSame) return true;
        object?[] values = (device ?? server) is ICollection ? [] : [device, server];
        ColoredDebug.Log($"Mirrane Custom Data {GetType().Name} Compare :: not equal {nameOfMember} => {string.Join(", ", values)}");
        AnalyticsHelper.LogEvent("DataSyncConflict", [GetType().Name, nameOfMember, .. values]);
        return false;
    }
}
