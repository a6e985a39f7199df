/*
 * Shows the fields of the player's own team in a popup and sends the changes to the database.
 * `Fill` copies the team into a `TeamEditHolder` once, and `OnClickSave` compares the holder's
 * values with the team as it is by then. Meanwhile `Follow` listens for changes of the player's
 * data and closes the popup when the rank no longer allows editing.
 */
using QarthPlatform.Trovan.TeamLog;

namespace QarthPlatform.Trovan.Kit;

/// <summary>Lets a leader or co-leader change the team. Returns whether anything was changed.</summary>
sealed class TeamEditPopup : BasePopupHandler<bool>
{
    const float CardTop = 150;

    readonly TeamEditHolder teamEditHolder;

    public TeamEditPopup()
    {
        var body = Look.Popup(this);
        body.Card(CardTop, 948, "EDIT TEAM", width: 580);
        body.CloseButton(CardTop, OnClickClose, 580);
        teamEditHolder = new(body, 52, 438, 536, isNew: false, descriptionHeight: 122, gap: 8);
        body.MainButton("saveButton", "SAVE", 932, _ => OnClickSave().Forget());
    }

    static TeamDBController Controller => TeamDBController.Instance;

    public static Task<bool> Open() => Open<TeamEditPopup>();

    protected override void Fill(object? param) => teamEditHolder.TeamData = Controller.TeamData;

    protected override void OnEnabled() => Controller.OnMyDataValueChanged.AddListener(Follow);
    protected override void OnDisabled() => Controller.OnMyDataValueChanged.RemoveListener(Follow);

    /// <summary>Closes the popup if the player isn't in the team any more, or has lost their rank.</summary>
    void Follow(User me, Team team)
    {
        // Other changes to the team are not copied into the fields, so what the player has entered
        // is kept.
        if (me.Rank < MemberRank.CoLeader) CloseInTurn().Forget();
    }

    async Task OnClickSave()
    {
        if (!CanPress) return;
        // The name is left out of the comparison, as it can't be edited here.
        var (now, wanted) = (Controller.TeamData, teamEditHolder.TeamData);
        bool isSame = (now.BadgeIndex, now.Description, now.IsClosed, now.MinLevel) == (wanted.BadgeIndex, wanted.Description,
            wanted.IsClosed, wanted.MinLevel);
        if (teamEditHolder.Fault is { } fault) MessageBoxAnim.Show(fault);
        else if (isSame) Answer();
        else
        {
            KzSoundHelper.Play(ButtonSound);
            DBErrorCode error;
            using (ScreenMultiLock.Lock("Loading..."))
                error = await Controller.EditTeamAsync(wanted.BadgeIndex, wanted.Description, wanted.IsClosed, wanted.MinLevel);
            // After an error the popup stays open with the player's input, so that they can try
            // again.
            if (TeamToast.TellError(error)) return;
            TeamLogger.Send(TeamLogAction.Edit);
            // `Follow` may have begun closing the popup during the request, so it must not be
            // closed twice.
            if (!Leaving.IsCancellationRequested) ClosePopup(true);
        }
    }
}
