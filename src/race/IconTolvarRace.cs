/*
 * Works out the race button's visibility, picture, caption and badge from the last loaded
 * TolvarRaceHelper.Data at each read, so it keeps no race state itself.
 */
namespace Zephra;

/// <summary>Leads to the race. Shows the time that is left to join, or the player's place and the time that is left in the race.</summary>
public sealed class IconTolvarRace : BaseIcon
{
    readonly Picture alert;
    readonly Label rank;

    public IconTolvarRace() : base("icon_race")
    {
        alert = Owner.Picture("icon_race_new", 80, 8, 38, 38);
        rank = Owner.Text("", 6, 10, 42, 38, 27, Tone.Ink);
    }

    static TolvarRaceData? Data => TolvarRaceHelper.Data;

    public override bool CanActive() =>
        TolvarRaceHelper.IsUnlocked && GlobalNetworkChecker.IsReachable && Data is { } data && (data.IsJoinAble || IsJoined);

    /// <summary>
    /// Throws if no race is loaded, so CanActive tests Data for null before it reads this.
    /// </summary>
    static bool IsJoined => Data!.State != LeaderBoardState.NotJoined;

    public override Task OnClick() => TolvarRaceHelper.EnterTolvarRaceAsync();

    protected override string Picture => IsJoined ? "icon_race_joined" : "icon_race";

    protected override string Caption
    {
        get
        {
            var end = IsJoined ? Data!.RankingDocument?.endTime : Data!.RankingDocument?.lastTimeToJoin;
            bool isRunning = Data.State != LeaderBoardState.Finished;
            // Without a season `end` is null and the pattern fails, so the caption is "Finished",
            // as when the time has run out.
            return isRunning && end - ClientTime.GetClientTime() is { Ticks: > 0 } left ? Countdown(left) : $"{new Phrase("Finished")}";
        }
    }

    public override void Refresh()
    {
        base.Refresh();
        rank.Text = IsJoined ? $"{Data!.LeaderboardData.Mine!.Rank}" : "";
        // Once the player has joined, the badge only shows for a finished race with a reward.
        alert.Owner.Active = !IsJoined || Data!.HasReward;
        alert.Name = IsJoined ? "icon_race_claim" : "icon_race_new";
    }
}
