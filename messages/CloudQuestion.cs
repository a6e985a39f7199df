namespace Zephra;

/// <summary>
/// What the game asks a cloud function. The record's own parameters are the fields of a message, in that order, and so are those of the
/// answer: games and services of other versions read them by their place. A new one comes last, and none goes.
/// </summary>
public abstract record CloudQuestion<TAnswer>(string Path)
{
    /// <summary>The function may hear it only once all that the game knows is on the disk.</summary>
    public virtual bool SavesFirst => false;
}
