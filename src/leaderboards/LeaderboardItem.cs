namespace Zephra;

/// <summary>A row of a leaderboard.</summary>
public sealed class LeaderboardItem : Component
{
    public const float Width = 612, Height = 88;

    /// <summary>Players after this place have "1000+" instead of their exact place.</summary>
    const int MaxPlayers = 1000;

    /// <summary>Teams after this place have "100+" instead of their exact place.</summary>
    const int MaxTeams = 100;

    readonly Picture bg, medal, badge, firstBox, secondBox, trophy;
    readonly Label rank, name, team, first, second;
    LeaderboardRow? row;

    public LeaderboardItem()
    {
        new SceneObject(nameof(LeaderboardItem), Width, Height) { this };
        bg = Owner.Panel("img_board_blue", 0, 0, Width, Height).Get<Picture>()!;
        medal = Owner.Picture("image_medal_gold", 11, 6, 69, 69);
        rank = Owner.Text("", 14, 22, 66, 40, 27);
        badge = Owner.Picture("img_teamBadge_00", 88, 12, 60, 61);
        name = Owner.PlayerText("", 160, 10, 220, 38, 23);
        team = Owner.PlayerText("", 160, 44, 220, 28, 18);
        firstBox = Owner.Panel("bg_count_goldencup_blue", 402, 22, 82, 40).Get<Picture>()!;
        first = firstBox.Owner.Text("", 24, 0, 54, 38, 21, Tone.Ink);
        trophy = Owner.Picture("img_trophy_s", 380, 16, 48, 48);
        secondBox = Owner.Panel("bg_count_goldencup_blue", 506, 22, 90, 40).Get<Picture>()!;
        second = secondBox.Owner.Text("", 4, 0, 82, 38, 22, Tone.Ink);
        Owner.Add(new Button(_ => Tapped?.Invoke(row!)));
    }

    public Action<LeaderboardRow>? Tapped { get; set; }

    /// <summary>The badge of the team that the row is about.</summary>
    public SceneObject TeamBadge => badge.Owner;

    public static SceneObject Build() => new LeaderboardItem().Owner;

    /// <summary>Shows a row. Places count from 0.</summary>
    public void Show(LeaderboardRow shown, LeaderboardGroup group, int place)
    {
        row = shown;
        bool isTeam = group == LeaderboardGroup.Team;
        int most = isTeam ? MaxTeams : MaxPlayers;
        bg.Name = shown.IsMine ? "img_board_yellow" : "img_board_blue";
        firstBox.Name = secondBox.Name = shown.IsMine ? "bg_count_goldencup_brown" : "bg_count_goldencup_blue";
        medal.Name = Medal.PictureOf(place + 1);
        rank.Owner.Active = medal.Name == null;
        rank.Text = place < most ? $"{place + 1}" : $"{most}+";
        badge.Name = ExternalFunctionsDelegate.GetTeamBadgeSprite(shown.Badge);
        badge.Owner.Active = group != LeaderboardGroup.Friends || shown.TeamId != null;
        (name.Text, team.Text) = (shown.Name, shown.TeamName ?? "");
        name.Owner.Offset = new(name.Owner.Offset.X, shown.TeamName == null ? -44 : -29);
        rank.Color = name.Color = shown.IsMine ? Tone.OnYellow : Tone.OnBlue;
        team.Color = new(shown.IsMine ? 0xFFBB850F : 0xFF4B7FB5);
        firstBox.Owner.Active = isTeam || shown.Second > 0;
        trophy.Owner.Active = !isTeam && shown.Second > 0;
        first.Text = isTeam ? $"{shown.Second}/{LeaderboardDataHelper.TeamCapacity}" : $"{shown.Second}";
        firstBox.Owner.Put(first.Owner, isTeam ? 4 : 24, 0, isTeam ? 74 : 54, 38);
        // Among all players, a row shows the level that the player is at. Among friends, it shows the number of cleared levels. A player
        // who has cleared all levels stays at the last one.
        bool isAtNext = group == LeaderboardGroup.Players && shown.Score != Root.Data.pack.levelRecords.Count;
        second.SetNumber(isAtNext ? shown.Score + 1 : shown.Score);
    }
}
