using QarthPlatform.Tolvar;

namespace Zephra;

/// <summary>This game's kind of race: every cleared level counts as one point.</summary>
public sealed class TolvarRaceUser : ITolvarUser
{
    public string Key => "zephra-race1";
    public string SaveKey => "TolvarMyDataStorage";
    public int SubmitScoreDelta => 1;
    public int AllowedLocalServerScoreDiffWithBackup => int.MaxValue;
    public string Name => UserNickNameManager.GetExistingName();

    public int GetTier(RankingDocument season) => season.GetTier(TolvarRaceHelper.GetHighestClearedLevel());

    /// <summary>Whether a season belongs to this game's race. The service may also list seasons of other kinds.</summary>
    public bool IsTarget(RankingDocument season) => season.rankingType == "race" && season.rankingId == $"{Key}-{season.seasonNumber}";

    public TolvarRaceItemData CreateTolvarItemData(string name, TolvarHelper.Racer racer, int rank) =>
        new(racer.userId!, name, racer.score, rank, int.TryParse($"{racer.metaData?["laneNumber"]}", out int lane) ? lane : rank)
        {
            Team = TeamInfo.Read(racer.metaData?["teamInfo"]),
        };

    public void OnEnter()
    {
        TolvarRaceHelper.DeleteSavedScore();
        TolvarRaceHelper.DeleteSavedRank();
        TolvarRaceHelper.DeleteSavedGoalInUser();
        TolvarRaceHelper.DeletePopupBannerShowFinish();
    }
}
