using QarthPlatform.Trovan.Database;
using SkiaSharp;

namespace QarthPlatform.Trovan.Kit;

/// <summary>A member in a team's list.</summary>
sealed class TeamMemberListItem : Component
{
    public const float Width = 516, Height = 78;

    /// <summary>The width of the name if the member's cup is shown beside it, in canvas units.</summary>
    const float NarrowName = 234;

    /// <summary>The width of the name without a cup, in canvas units.</summary>
    const float WideName = 344;

    static readonly SKColor myTag = new(190, 141, 46), othersTag = new(123, 163, 205);

    readonly Picture bg, imageRank, goldenCupBg, jobPositionTag, jobIcon;
    readonly Label textRank, memberName, levelLabel, level, goldenCupCount, jobPositionText;
    readonly SceneObject goGoldenCup;
    TeamMember memberData = null!;

    TeamMemberListItem()
    {
        new SceneObject(nameof(TeamMemberListItem), Width, Height) { this };
        bg = Owner.Panel("img_board_blue", 0, 0, Width, Height).Get<Picture>()!;
        imageRank = Owner.Picture("image_medal_gold", 11, 6, 61, 61);
        textRank = Owner.Text("", 6, 16, 72, 42, 26);
        memberName = Owner.PlayerText("", 82, 16, NarrowName, 42, 23);
        jobPositionTag = Owner.Picture("ui_tag_rank", 80, 38, 124, 28);
        jobIcon = jobPositionTag.Owner.Picture("ic_crown", 6.5f, 2.5f, 19, 19);
        jobPositionText = jobPositionTag.Owner.Text("", 29, 0, 90, 26, 17, align: 0);
        goGoldenCup = Owner.Put(new("cup"), 322, 13, 104, 48);
        goldenCupBg = goGoldenCup.Picture("bg_count_goldencup_blue", 22, 5, 82, 40);
        goGoldenCup.Picture("img_trophy_s", 0, 0, 48, 48);
        goldenCupCount = goGoldenCup.Text("", 46, 5, 52, 38, 21, Tone.Ink);
        levelLabel = Owner.Text("Level", 430, 10, 80, 24, 17);
        level = Owner.Text("", 430, 28, 80, 38, 25);
        Owner.Add(new Button(_ => Tapped?.Invoke(memberData, Owner)));
    }

    public Action<TeamMember, SceneObject>? Tapped { get; set; }

    public static SceneObject Build() => new TeamMemberListItem().Owner;

    /// <summary>Shows a member. The index is the member's place in the list, counted from 0.</summary>
    public void SetData(int index, TeamMember member)
    {
        memberData = member;
        bool isMine = member.UserId == TeamDBController.Instance.MyData.UId, hasTag = member.Rank > MemberRank.Member;
        bg.Name = isMine ? "img_board_yellow" : "img_board_blue";
        goldenCupBg.Name = isMine ? "bg_count_goldencup_brown" : "bg_count_goldencup_blue";
        textRank.Color = memberName.Color = levelLabel.Color = level.Color = isMine ? Tone.OnYellow : Tone.OnBlue;
        imageRank.Name = Medal.PictureOf(index + 1);
        textRank.Owner.Active = imageRank.Name == null;
        textRank.Text = $"{index + 1}";
        Owner.Put(memberName.Owner, 82, hasTag ? 1 : 16, member.Crown > 0 ? NarrowName : WideName, 42);
        memberName.Text = member.UserName;
        level.SetNumber(Math.Min(member.Level + 1, Root.Data.pack.levelRecords.Count));
        goGoldenCup.Active = member.Crown > 0;
        goldenCupCount.SetNumber(member.Crown);
        jobPositionTag.Owner.Active = hasTag;
        if (!hasTag) return;
        jobPositionTag.Name = isMine ? "ui_tag_rank_me" : "ui_tag_rank";
        jobIcon.Name = member.Rank == MemberRank.Leader ? "ic_crown" : "ic_star";
        jobIcon.Color = jobPositionText.Color = isMine ? myTag : othersTag;
        jobPositionText.Say(QarthTeamDataConverter.TextOf(member.Rank));
        float width = MathF.Min(90, jobPositionText.PreferredSize.X);
        jobPositionTag.Owner.Parent!.Put(jobPositionTag.Owner, 80, 38, width + 38, 28);
    }

    /// <summary>
    /// Sorts members by their levels, then by the hearts that they have sent, then by their ranks, the highest first. The ids only keep the
    /// order stable.
    /// </summary>
    public static int Compare(TeamMember me, TeamMember other) =>
        (other.Level, other.HelpCount, other.Rank, other.UserId).CompareTo((me.Level, me.HelpCount, me.Rank, me.UserId));
}
