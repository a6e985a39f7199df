using QarthPlatform.Trovan.TeamLog;

namespace QarthPlatform.Trovan.Kit;

/// <summary>Lets the player found a team.</summary>
sealed class TeamCreateUI : Component
{
    /// <summary>The form first shows one of this many team badges, at random.</summary>
    const int FirstBadges = 45;

    /// <summary>
    /// The y coordinate of messages, in canvas units from the middle of the screen. They cover the badge, so that the fields that they are
    /// about stay visible.
    /// </summary>
    const float ToastPlace = 245;

    readonly TeamEditHolder teamEditHolder;
    readonly SceneObject createButtonOff;

    public TeamCreateUI(SceneObject on)
    {
        on.Put(new("create") { this }, 0, 0, Canvas.Width, Canvas.Height);
        Owner.Panel("ui_row", 14, 204, 612, 642);
        teamEditHolder = new(Owner, 38, 432, 564, isNew: true, descriptionHeight: 92) { Changed = Redraw };
        var button = Owner.PictureButton("createButton", "btn_green_long", 146, 862, 348, 120, _ => OnClickCreate().Forget());
        button.CostsSomething = true;
        Face(button.Owner, Tone.Leaf);
        createButtonOff = button.Owner.Picture("btn_mute_long", 0, 0, 348, 120).Owner;
        Face(createButtonOff, Tone.Mute);
        teamEditHolder.TeamData = Team.None with { BadgeIndex = Random.Shared.Next(FirstBadges) };
    }

    static TeamDBController Controller => TeamDBController.Instance;

    static void Face(SceneObject on, Tone tone)
    {
        on.Text("CREATE", 28, 20, 170, 68, 38, tone);
        var pill = on.Picture("ui_pill", 206, 29, 98, 48).Owner;
        pill.Picture("icon_ruby", 1, 0, 46, 46);
        pill.Text("", 42, 0, 46, 47, 27, Tone.Ink).Say(Controller.GetTrovan.GetTeamCreatePriceText());
    }

    protected override void OnEnabled() => Wallet.itemChangedCallback += OnItemChanged;
    protected override void OnDisabled() => Wallet.itemChangedCallback -= OnItemChanged;

    /// <summary>Updates the button, as the player may have bought rubies while this tab is open.</summary>
    void OnItemChanged(InventoryItem item, int count) => Redraw();

    /// <summary>Clears all fields except the badge.</summary>
    public void Reset() => teamEditHolder.TeamData = Team.None with { BadgeIndex = teamEditHolder.TeamData.BadgeIndex };

    /// <summary>Updates the button's colour. It's grey if something is missing, but can be pressed: then it says what is missing.</summary>
    public void Redraw() =>
        createButtonOff.Active = teamEditHolder.TeamData.Name.Length < TeamEditHolder.MinNameLength || teamEditHolder.Fault != null
        || !Wallet.Owns("coin", TeamManager.TeamCreatePrice);

    async Task OnClickCreate()
    {
        if (ScreenMultiLock.IsLock) return;
        KzSoundHelper.Play("trovan_button_click");
        using var turn = ScreenMultiLock.Lock("Loading...");
        var team = teamEditHolder.TeamData;
        if (team.Name.Length < TeamEditHolder.MinNameLength) MessageBoxAnim.Show("At least three characters needed.", y: ToastPlace);
        else if (!Controller.GetTrovan.BeforeCreateMyTeam(out string failMessage))
        {
            if (failMessage != "") MessageBoxAnim.Show(failMessage, y: ToastPlace);
        }
        else if (await UserNickNameManager.AskForName(isOwnWanted: true)) await CreateTeam(team);
    }

    async Task CreateTeam(Team team)
    {
        if (teamEditHolder.Fault is { } fault)
        {
            MessageBoxAnim.Show(fault, y: ToastPlace);
            return;
        }
        var error = await Controller.CreateMyTeamAsync(team.Name, team.Description, team.BadgeIndex, team.MinLevel, team.IsClosed);
        if (TeamToast.TellError(error, ToastPlace)) return;
        TeamLogger.Send(TeamLogAction.Create);
        if (!IsDestroyed) Reset();
    }
}
