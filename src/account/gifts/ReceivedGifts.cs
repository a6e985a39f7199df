namespace Zephra;

/// <summary>
/// What the player has got from a service that may offer it again: it hasn't heard of that, or has lost it. Nothing comes a second time, on
/// whatever computer he goes on.
/// </summary>
sealed class ReceivedGifts(string service)
{
    /// <summary>How many are remembered of each service.</summary>
    const int MostGifts = 200;

    static readonly Kept<string[]> marks = new("RECEIVED_GIFTS", []);

    string Mark(string id) => $"{service}/{id}";

    bool IsMine(string mark) => mark.StartsWith(Mark(""), StringComparison.Ordinal);

    public bool Has(string id) => marks.Value.Contains(Mark(id));

    /// <summary>Gives it and remembers that, once: after the program's sudden end, both or neither has happened.</summary>
    public void Receive(string id, Action give)
    {
        if (Has(id)) return;
        Preferences.Together(() =>
        {
            var all = marks.Value.ToLookup(IsMine);
            marks.Value = [.. all[false], .. all[true].TakeLast(MostGifts - 1), Mark(id)]; // first: what fails halfway isn't given twice
            give();
        });
    }
}
