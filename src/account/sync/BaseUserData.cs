using System.Collections;

namespace Zephra;

/// A part of the player's progress as the server keeps it: the public fields of a class derived from this one.
public abstract class BaseUserData
{
    public virtual string ToJsonStr() => SimpleJsonConverter.Serialize(this);

    /// Field by field, this one being the device's. The first that differs is told to those who wonder why players are asked.
    public virtual bool Equals(BaseUserData server) =>
        Array.TrueForAll(GetType().GetFields(), field => Equals(field.GetValue(this), field.GetValue(server), field.Name));

    protected bool Equals(object? device, object? server, string nameOfMember)
    {
        // Old records lack the newer lists.
        if (device is ICollection ? server is null : device is null && server is ICollection) return true;
        if (device is ICollection values ? values.Cast<object>().SequenceEqual(((ICollection)server!).Cast<object>()) : Equals(device, server))
            return true;
        string record = GetType().Name;
        if (device is ICollection) AnalyticsHelper.LogEvent("DataSyncConflict", record, nameOfMember);
        else AnalyticsHelper.LogEvent("DataSyncConflict", record, nameOfMember, device, server);
        return false;
    }
}
