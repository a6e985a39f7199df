using System.Collections;

namespace Zephra;

/// A part of the player's progress as the server keeps it: the public fields of a class derived from this one.
public abstract class BaseUserData
{
    /// What the record is called on the server. It says so twice.
    public string? Key { get; set; }
    public string? ConverterKey => Key;

    public virtual string ToJsonStr() => SimpleJsonConverter.Serialize(this);

    /// Field by field, this one being the device's. The first that differs is told to those who wonder why players are asked.
    public virtual bool Equals(BaseUserData server) =>
        Array.TrueForAll(GetType().GetFields(), field => Equals(field.GetValue(this), field.GetValue(server), field.Name));

    protected bool Equals(object? device, object? server, string nameOfMember)
    {
        if (device is ICollection values && server is ICollection others ? values.Cast<object>().SequenceEqual(others.Cast<object>()) : Equals(device, server))
            return true;
        string record = GetType().Name;
        if ((device ?? server) is ICollection) AnalyticsHelper.LogEvent("DataSyncConflict", record, nameOfMember);
        else AnalyticsHelper.LogEvent("DataSyncConflict", record, nameOfMember, device, server);
        return false;
    }
}
