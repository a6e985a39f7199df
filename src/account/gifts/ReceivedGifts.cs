namespace Zephra;

/// <summary>
/// What the player has got from a service that may offer it again, since it hasn't heard of that. This belongs to his progress: on whatever
/// computer he goes on with that, nothing comes a second time.
/// </summary>
sealed class ReceivedGifts(string service)
{
    const string Key = "RECEIVED_GIFTS";

    /// <summary>The marks of all services' gifts.</summary>
    public static List<string> All
    {
        get => PrefsHelper.LoadJson<List<string>>(Key);
        set => PrefsHelper.SaveJson(Key, value);
    }

    string Mark(string id) => $"{service}/{id}";

    public IEnumerable<string> Ids => All.Where(mark => mark.StartsWith(Mark(""))).Select(mark => mark[Mark("").Length..]);

    public bool Has(string id) => All.Contains(Mark(id));

    /// <summary>Gives it and remembers that, once: after the program's sudden end, both or neither has happened.</summary>
    public void Receive(string id, Action give)
    {
        if (Has(id)) return;
        Preferences.Together(() =>
        {
            All = [.. All, Mark(id)]; // first: what fails halfway isn't given twice
            give();
        });
        MirraneHelper.UploadClientData("gamedata");
    }

    /// <summary>What the service doesn't offer any more needn't be remembered.</summary>
    public void ForgetAllBut(IEnumerable<string?> offered)
    {
        var marks = offered.Select(id => Mark(id ?? "")).ToHashSet();
        var all = All;
        if (all.RemoveAll(mark => mark.StartsWith(Mark("")) && !marks.Contains(mark)) > 0) All = all;
    }
}
