namespace Zephra;

/// <summary>
/// A call to a cloud function. The parameters of a derived record are sent as the fields of a message, in their order. The answer's record
/// is sent in the same way. Games and services of other versions read fields by their position: add new ones at the end, and never remove
/// one.
/// </summary>
public abstract record CloudQuestion<TAnswer>(string Path)
{
    /// <summary>Whether the game must flush its data to disk before it sends the call.</summary>
    public virtual bool SavesFirst => false;
}
