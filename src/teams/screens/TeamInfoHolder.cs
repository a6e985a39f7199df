/*
 * Draws a card with the team's badge, name, description, member count, score and openness. The
 * constructor lays out empty labels, and `Setup` fills them; call it again whenever the team has
 * changed, as nothing here listens for that. The info button opens the full popup by itself.
 */
namespace QarthPlatform.Trovan.Kit;

/// <summary>The panel with the player's own team, above its chat.</summary>
sealed class TeamInfoHolder
{
    readonly Picture badgeImage, typeIcon;
    readonly Label teamNameText, descriptionText, memberCountText, teamScoreText, teamTypeText;

    public TeamInfoHolder(SceneObject on)
    {
        var card = on.Panel("ui_row", 14, 118, 612, 158);
        badgeImage = card.Picture("img_teamBadge_01", 8, 16, 112, 112);
        teamNameText = card.PlayerText("", 132, 10, 390, 42, 27);
        descriptionText = card.PlayerText("", 132, 46, 390, 34, 19);
        descriptionText.Color = Tone.SecondText;
        (memberCountText, _) = Fact("ic_users", 130, 122, isGlyph: true);
        (teamScoreText, _) = Fact("img_star_on", 260, 122, isGlyph: false);
        (teamTypeText, typeIcon) = Fact("ic_unlock", 390, 158, isGlyph: true);
        card.Button("infoButton", "", 532, 14, 64, 62, 22, Tone.Azure, _ => OnClickInfo().Forget()).Owner.Picture("ic_info",
            15, 10, 34, 34);

        (Label, Picture) Fact(string icon, float x, float width, bool isGlyph)
        {
            var well = card.Panel("ui_well", x, 86, width, 46);
            // Glyphs are small and tinted like secondary text, while the star is larger and keeps
            // its own colours.
            var picture = isGlyph ? well.Picture(icon, 13, 10, 26, 26) : well.Picture(icon, 7, 4, 38, 38);
            if (isGlyph) picture.Color = Tone.SecondText;
            return (well.Text("", 44, 2, width - 54, 42, 20, align: 0), picture);
        }
    }

    static async Task OnClickInfo()
    {
        KzSoundHelper.Play("trovan_button_click");
        // The id is read at the click, so it is that of the player's current team, not of the one
        // last passed to `Setup`.
        await TeamInfoPopup.Open(TeamDBController.Instance.TeamData.UId, "ByTeams");
    }

    public void Setup(Team teamInfo)
    {
        badgeImage.Name = TeamDBController.Instance.GetTrovan.GetTeamBadgeSpriteKey(teamInfo.BadgeIndex);
        teamNameText.Text = teamInfo.Name;
        // The label has room for one line, so "Hi\nall" is shown as "Hi all".
        descriptionText.Text = teamInfo.Description.Replace('\n', ' ');
        memberCountText.Text = $"{teamInfo.CurrentMemberCount}/{teamInfo.MaxMemberCount}";
        teamScoreText.SetNumber(teamInfo.Score);
        typeIcon.Name = teamInfo.IsClosed ? "ic_lock" : "ic_unlock";
        teamTypeText.Say(teamInfo.IsClosed ? "Closed" : "Opened");
    }
}
