/*
 * Fetches teams by name, or a general list without a name, and shows either in the same table.
 * Both buttons go through Fill, which locks the screen during the request, reports an error and
 * otherwise hands the teams to Show. While the table is empty, Show offers a prompt and the button
 * for the general list; Reset returns to that state.
 */
namespace QarthPlatform.Trovan.Kit;

/// <summary>Finds teams by their names, also closed ones.</summary>
sealed class TeamSearchUI : Component
{
    const int MaxTeams = 100, MinSearchLength = 3;

    readonly TeamTable table;
    readonly InputField searchText;
    readonly SceneObject suggestion;

    public TeamSearchUI(SceneObject on)
    {
        on.Put(new("search") { this }, 0, 0, Canvas.Width, Canvas.Height);
        table = new(Owner, 288, "BySearch", opensPending: true);
        table.State.Owner.Y -= 24; // below the message that nothing was found
        searchText = Owner.Field("searchText", "Team name", 14, 204, 460, 68);
        searchText.Limit = TeamEditHolder.MaxNameLength;
        searchText.Submitted = _ => OnClickSearch().Forget();
        Owner.Button("searchButton", "Search", 482, 204, 144, 68, 24, Tone.Azure, _ => OnClickSearch().Forget());
        suggestion = Owner.Button("showButton", "Show teams", 190, 798, 260, 76, 27, Tone.Azure, _ => OnClickShow().Forget(),
            "ic_users").Owner;
        Reset();
    }

    public void Reset()
    {
        searchText.SetQuietly("");
        Show([]);
    }

    public void Redraw() => table.Redraw();

    void Show(IReadOnlyList<Team> teams)
    {
        table.Show(teams);
        suggestion.Active = table.IsEmpty;
        if (table.IsEmpty) table.State.Empty("Which team are you looking for?");
    }

    async Task OnClickSearch()
    {
        KzSoundHelper.Play("trovan_button_click");
        // Trimming comes before the length check, so spaces at the ends don't count: " ab " has
        // two characters left and is refused, without a request.
        string name = searchText.Value.Trim();
        if (name.Length < MinSearchLength) MessageBoxAnim.Show("At least three characters needed.", y: 90);
        else if (BadWordFilter.IsContainBadWord(name)) MessageBoxAnim.Show("Invalid team name.");
        else if (await Fill(TeamDBController.Instance.SearchTeamAsync(name, country: null, MaxTeams)) && table.IsEmpty)
            MessageBoxAnim.Show("No Results.");
    }

    async Task OnClickShow()
    {
        KzSoundHelper.Play("trovan_button_click");
        await Fill(TeamDBController.Instance.GetTeamListAsync(country: null, MaxTeams));
    }

    /// <summary>Waits for teams and shows them. Returns false if there was no answer.</summary>
    async Task<bool> Fill(Task<DBResult<IReadOnlyList<Team>>> asked)
    {
        DBResult<IReadOnlyList<Team>> result;
        // The lock ends as soon as the answer is there or the request throws, before any message
        // or team is shown.
        using (ScreenMultiLock.Lock("Loading...")) result = await asked;
        // The check for a destroyed screen comes first, so an answer that arrives too late shows
        // no error and doesn't touch the table. After an error, the previous teams stay.
        if (IsDestroyed || TeamToast.TellError(result.error)) return false;
        Show(result.data);
        return true;
    }
}
