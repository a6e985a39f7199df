namespace Zephra;

/// <summary>
/// Remembers the gifts that the player has got from a service, on any computer. The service may offer a gift again, as it may not know that
/// the player has it.
/// </summary>
sealed class ReceivedGifts(string service)
{
    /// <summary>The number of gifts that are remembered for each service.</summary>
    const int MaxGifts = 200;

    static readonly Kept<string[]> marks = new("RECEIVED_GIFTS", []);

    string Mark(string id) => $"{service}/{id}";

    bool IsMine(string mark) => mark.StartsWith(Mark(""));

    public bool Has(string id) => marks.Value.Contains(Mark(id));

    /// <summary>
    /// Grants a gift and remembers it, unless the player has it already. Both are saved together: after a crash either both have happened
    /// or neither.
    /// </summary>
    public void Receive(string id, Action give)
    {
        if (Has(id)) return;
        Preferences.Together(() =>
        {
            var all = marks.Value.ToLookup(IsMine);
            // Mark first, so that a gift which fails halfway isn't granted twice.
            marks.Value = [.. all[false], .. all[true].TakeLast(MaxGifts - 1), Mark(id)];
            give();
        });
    }
}
