using QarthPlatform.Trovan;

namespace Zephra;

/// <summary>Loads the leaderboards for the lobby, and uploads the player's progress.</summary>
public static class LeaderboardDataHelper
{
    /// <summary>The player's name, team and team badge on the cached leaderboards.</summary>
    static readonly PerPlayer<(string, string, int)> shown = new();

    static readonly PerPlayer<LeaderboardRow?> mine = new();

    static LeaderboardDataHelper() => Controller.OnMyDataValueChanged.AddListener((me, team) =>
    {
        var now = (me.Name, team.UId, team.BadgeIndex);
        if (now == shown.Value) return;
        shown.Value = now;
        PellorHelper.ReserveUpdateAllCaches();
    });

    static TeamDBController Controller => TeamDBController.Instance;

    /// <summary>Called at every start.</summary>
    public static void Register()
    {
        Templates.Add(nameof(LeaderboardItem), LeaderboardItem.Build);
        PellorHelper.SetExternalFunctionsDelegate(new ExternalFunctionsDelegate());
        KaironHelper.OnCompleteSocialLogin += (result, _) =>
        {
            if (result is LoginResult.Success or LoginResult.SuccessWithResolveDuplicateLogin) PellorHelper.ReserveUpdateAllCaches();
        };
        UserNickNameManager.Add(UserNickNameManager.Service.Leaderboard,
            new(() => null, name => KaironHelper.IsReady ? UploadAsync(name) : Task.FromResult(false)));
    }

    /// <summary>
    /// Uploads the player's progress without waiting for the answer. Does nothing if the save is at a level that doesn't exist.
    /// </summary>
    public static void UploadPlayerData()
    {
        if (Root.Data.gameData.record.currentLevelIndex <= Root.Data.pack.levelRecords.Count)
            UploadAsync(PellorHelper.ExFunctions!.MyName).Forget();
    }

    internal static Task<bool> UploadAsync(string name) =>
        PellorHelper.UploadPlayerData(name, Root.Data.gameData.record.currentLevelIndex, GoldenCupManager.GetCurrentRoundIndex());

    /// <summary>The player's own row on the leaderboard that was loaded last.</summary>
    public static LeaderboardRow? MyLeaderboardItemData { get => mine.Value; set => mine.Value = value; }

    public static bool HasRank => MyLeaderboardItemData != null;

    public static int TeamCapacity => PellorHelper.TeamCapacity;

    /// <summary>Whether this leaderboard has to be loaded from the service, which takes a while.</summary>
    public static bool IsWillUpdate(LeaderboardGroup group) => group switch
    {
        LeaderboardGroup.Players => PellorHelper.IsWillUpdatePlayersCache,
        LeaderboardGroup.Team => PellorHelper.IsWillUpdateTeamsCache,
        _ => true,
    };

    /// <summary>Loads a leaderboard. Returns null if there's no answer, or if the service doesn't have this leaderboard.</summary>
    public static async Task<IReadOnlyList<LeaderboardRow>?> GetLeaderboardData(LeaderboardGroup group, SubGroup area = SubGroup.Global)
    {
        var asked = (group, area) switch
        {
            (LeaderboardGroup.Friends, _) => PellorHelper.GetFriendItemDataCollection(),
            (_, SubGroup.HallOfFame) => null,
            (LeaderboardGroup.Players, SubGroup.Global) => PellorHelper.GetGlobalPlayerItemDataCollection(),
            (LeaderboardGroup.Players, _) => PellorHelper.GetLocalPlayerItemDataCollection(),
            (_, SubGroup.Global) => PellorHelper.GetGlobalTeamItemDataCollection(),
            _ => PellorHelper.GetLocalTeamItemDataCollection(),
        };
        if (asked == null) return null;
        var board = await asked;
        MyLeaderboardItemData = board?.MyItemData;
        return board?.Datas;
    }
}
