/*
 * Builds the form with which a team is founded or edited, and holds what was entered. Badge,
 * openness and required level live in `teamData`, while the typed texts stay in their input fields
 * until the `TeamData` getter merges both. The owner builds the holder, assigns a team to
 * `TeamData` to fill it, and reads the same property back when the player confirms. Clicks replace
 * `teamData` and go through `Update`, which redraws and raises `Changed`; typing raises `Changed`
 * by way of `Count`. Nothing is sent to the database from here.
 */
namespace QarthPlatform.Trovan.Kit;

/// <summary>The fields of a team: badge, name, description, and who can join. The name can only be set for a new team.</summary>
sealed class TeamEditHolder
{
    /// <summary>
    /// The maximums become limits of the input fields. The minimum isn't enforced in this class:
    /// the create screen compares it with the trimmed name, so "ab " counts as two characters and
    /// is refused.
    /// </summary>
    public const int MaxNameLength = 20, MaxDescriptionLength = 60, MinNameLength = 3;

    const int LevelStep = 50;

    readonly Picture badgeFlag, typeIcon;
    readonly InputField? teamName;
    readonly InputField teamDesc;
    readonly Label teamType, requiredLevelText;

    /// <summary>The label that shows the name if it can't be changed.</summary>
    readonly Label? name;

    readonly SceneObject levelDownOff;
    /// <summary>
    /// Its `Name` and `Description` are those last assigned and go stale as soon as the player
    /// types. Read the `TeamData` property when the texts matter.
    /// </summary>
    Team teamData = Team.None;

    /// <summary>
    /// Builds the fields. The position is that of the team's name; the badge is above it. A gap leaves more room between the fields.
    /// </summary>
    public TeamEditHolder(SceneObject on, float x, float y, float width, bool isNew, float descriptionHeight, float gap = 0)
    {
        float stageHeight = width * 0.355f, badge = stageHeight * 0.83f, moreGap = gap * 1.5f;
        var stage = on.PictureButton("badgeBrowseButton", "img_team_stage", x, y - 8 - stageHeight, width, stageHeight,
            _ => OnClickBadgeBrowse().Forget());
        badgeFlag = stage.Owner.Picture("img_teamBadge_01", (width - badge) / 2, 3.5f, badge, badge);
        stage.Owner.Picture("btn_blue_s", width - 72, stageHeight - 70, 64, 60).Owner.Picture("ic_edit", 16, 11, 32, 32);
        if (isNew)
        {
            teamName = on.Field("teamName", "", x, y + 32, width, 62, 25);
            Count(on, "Team name", x, y, width, teamName, MaxNameLength);
        }
        else
        {
            Caption(on, "Team name", x, y);
            var box = on.Panel("ui_well", x, y + 32, width, 62);
            name = box.PlayerText("", 18, 0, width - 80, 62, 25);
            box.Picture("ic_lock", width - 44, 16, 28, 28).Color = Tone.SecondText;
        }
        // A caption takes 32 units and the name's box 62, so 102 leaves 8 units before the
        // description, plus the gap.
        y += 102 + gap;
        teamDesc = on.Field("teamDesc", "", x, y + 32, width, descriptionHeight, 22, isMultiline: true);
        // Refuses a line break once the text has one, so a description has at most two lines.
        teamDesc.Rule = (text, _, letter) => letter.Value != '\n' || !text.Contains('\n');
        Count(on, "Description", x, y, width, teamDesc, MaxDescriptionLength);
        y += 46 + descriptionHeight + moreGap;
        (typeIcon, teamType, _) = Row(on, "ic_unlock", "Team type", x, y, width, 72 + gap, "Type", OnClickTeamType, OnClickTeamType);
        (_, requiredLevelText, var down) = Row(on, "ic_pin", "Required level", x, y + 80 + moreGap, width, 72 + gap, "Level",
            () => OnClickRequiredLevel(-LevelStep), () => OnClickRequiredLevel(LevelStep));
        // This grey copy of the arrow lies on top of the blue one, and `Update` shows it while the
        // required level is 0.
        levelDownOff = down.Owner.Picture("btn_mute_s", 0, 0, 64, 60 + gap).Owner;
        levelDownOff.Picture("ic_back", 17, 11 + gap / 2, 30, 30);
    }

    public Action? Changed { get; set; }

    /// <summary>The team with everything that the player has chosen.</summary>
    public Team TeamData
    {
        // Without a name field, the name falls back to the one in `teamData`. Texts are trimmed
        // here, so the checks in `Fault` and the saved values don't include outer spaces.
        get => teamData with { Name = teamName?.Value.Trim() ?? teamData.Name, Description = teamDesc.Value.Trim() };
        set
        {
            teamData = value;
            teamName?.Value = value.Name;
            name?.Text = value.Name;
            teamDesc.Value = value.Description;
            Update();
        }
    }

    static void Caption(SceneObject on, string text, float x, float y) =>
        on.Text(text, x + 4, y, 380, 28, 20, align: 0).Color = Tone.SecondText;

    /// <summary>Shows the field's title, and how many characters were typed.</summary>
    void Count(SceneObject on, string text, float x, float y, float width, InputField field, int limit)
    {
        Caption(on, text, x, y);
        var count = on.Text("", x + width - 124, y, 120, 28, 18, align: 1);
        count.Text = $"(0/{limit})";
        count.Color = Tone.SecondText;
        field.Limit = limit;
        // This takes the field's one `Changed` handler. Assigning another from outside would stop
        // the counter and the owner's updates; use the holder's `Changed` instead. The count is of
        // the untrimmed text.
        field.Changed = written =>
        {
            count.Text = $"({written.Length}/{limit})";
            Changed.Call();
        };
    }

    static (Picture Icon, Label Value, Button Down) Row(SceneObject on, string icon, string text, float x, float y, float width,
        float height, string name, Action down, Action up)
    {
        var row = on.Panel("ui_well", x, y, width, height);
        var picture = row.Picture(icon, 21, height / 2 - 16, 32, 32);
        picture.Color = Tone.Text;
        row.Text(text, 66, height / 2 - 24, width - 336, 48, 23, align: 0);
        var value = row.Text("", width - 190, height / 2 - 24, 112, 48, 24);
        Arrow($"btn{name}Up", "ic_next", width - 70, up);
        return (picture, value, Arrow($"btn{name}Down", "ic_back", width - 262, down));

        Button Arrow(string name, string glyph, float x, Action tapped)
        {
            var button = row.PictureButton(name, "btn_blue_s", x, 6, 64, height - 12, _ =>
            {
                KzSoundHelper.Play("trovan_button_click");
                tapped();
            });
            button.Owner.Picture(glyph, 17, height / 2 - 25, 30, 30);
            return button;
        }
    }

    /// <summary>
    /// Redraws what isn't typed. It must run after each change of `teamData`, and it raises
    /// `Changed` last, when the new values can already be read.
    /// </summary>
    void Update()
    {
        badgeFlag.Name = TeamDBController.Instance.GetTrovan.GetTeamBadgeSpriteKey(teamData.BadgeIndex);
        typeIcon.Name = teamData.IsClosed ? "ic_lock" : "ic_unlock";
        teamType.Say(teamData.IsClosed ? "Closed" : "Open");
        requiredLevelText.Text = $"{teamData.MinLevel}";
        levelDownOff.Active = teamData.MinLevel == 0;
        Changed.Call();
    }

    // ---- What the player chooses ----

    async Task OnClickBadgeBrowse()
    {
        KzSoundHelper.Play("trovan_button_click");
        // Null means that no badge was picked, so the old one stays. The form may also have been
        // destroyed while the other popup was open, and then its pictures must not be touched.
        if (await SelectBadgePopup.Open(teamData.BadgeIndex) is not { } badge || badgeFlag.IsDestroyed) return;
        teamData = teamData with { BadgeIndex = badge };
        Update();
        _ = badgeFlag.Owner.PunchScale(0.2f, 0.3f, 1 / 0.3f);
    }

    void OnClickTeamType()
    {
        teamData = teamData with { IsClosed = !teamData.IsClosed };
        Update();
    }

    /// <summary>Changes the required level. Leaders can't require a higher level than they have reached themselves.</summary>
    void OnClickRequiredLevel(int step)
    {
        // Going down stops at 0, so 20 - 50 gives 0. Going up is checked against the player's
        // level: with a level of 49 a step to 50 passes, as 49 + 1 isn't below 50, but with 48 it
        // is refused. Steps down skip that check.
        int level = Math.Max(0, teamData.MinLevel + step);
        if (step > 0 && TeamDBController.Instance.MyData.Level + 1 < level)
        {
            MessageBoxAnim.Show(new("Reach level {0}\nto increase required level limit.", level));
            return;
        }
        teamData = teamData with { MinLevel = level };
        Update();
    }

    /// <summary>The reason why the texts can't be shown to other players, or null if they can.</summary>
    public string? Fault => BadWordFilter.IsContainBadWord(TeamData.Name) ? "Invalid team name."
        : BadWordFilter.IsContainBadWord(TeamData.Description) ? "Invalid team description." : null;
}
