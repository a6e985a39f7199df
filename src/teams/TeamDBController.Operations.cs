using System.Collections.Immutable;
using QarthPlatform.Trovan.Database;
using QarthPlatform.Trovan.TeamLog;

namespace QarthPlatform.Trovan;

/// <summary>Finds, founds, joins and leads teams.</summary>
public sealed partial class TeamDBController
{
    (DateTime Until, IReadOnlyList<Team> Teams)? cachedTeamList;
    (DateTime Until, Team Team)? cachedTeamInfo;

    // ---- Finding teams ----

    /// <summary>
    /// Lists the teams of a country, by default the player's own. The answer is cached for popups that open one after the other.
    /// </summary>
    public async Task<DBResult<IReadOnlyList<Team>>> GetTeamListAsync(string? country, int maxCount, bool forceUpdate = false)
    {
        if (!forceUpdate && cachedTeamList is { } known && ServerTimeManager.UtcNow < known.Until) return new(Welcoming(known.Teams));
        var result = await FindTeams("", country, maxCount);
        if (result.error == DBErrorCode.None) cachedTeamList = (ServerTimeManager.UtcNow + GetTrovan.TeamListCachingTimeSpan, result.data);
        return result with { data = Welcoming(result.data) };
    }

    public async Task<DBResult<IReadOnlyList<Team>>> SearchTeamAsync(string teamName, string? country, int maxCount)
    {
        var result = await FindTeams(teamName, country, maxCount);
        return result with { data = Welcoming(result.data) };
    }

    async Task<DBResult<IReadOnlyList<Team>>> FindTeams(string search, string? country, int maxCount) => IsTeamDBValid
        ? await server.GetTeamList(country ?? GetTrovan.CurrentLocale, search, maxCount) : new(DBErrorCode.NoInternetConnection, []);

    /// <summary>Returns these teams without those that have banned the player.</summary>
    Team[] Welcoming(IEnumerable<Team> teams) => [.. teams.Where(team => !team.BlackList.Contains(GetTrovan.MyUserId))];

    public async Task<DBResult<Team>> GetTeamInfoAsync(string teamId, bool forceUpdate = false)
    {
        if (!IsTeamDBValid) return new(DBErrorCode.NoInternetConnection, Team.None);
        if (!forceUpdate && cachedTeamInfo is { } known && known.Team.UId == teamId && ServerTimeManager.UtcNow < known.Until)
            return new(known.Team);
        var result = await server.GetTeamInfo(teamId);
        if (result.error == DBErrorCode.None) cachedTeamInfo = (ServerTimeManager.UtcNow + GetTrovan.TeamInfoCachingTimeSpan, result.data);
        return result;
    }

    /// <summary>
    /// Waits for a change, and finds out whether it has worked. If there was no answer, the player's data are loaded again, as they show
    /// the result. This is also done if the error says that the player is in a team already: then the game has missed an earlier answer.
    /// </summary>
    async Task<DBErrorCode> Certain(Task<DBErrorCode> asked, Func<bool> isDone)
    {
        var error = await SendChange(asked);
        if (error is not (DBErrorCode.UnknownError or DBErrorCode.AlreadyHasJoinedTeam or DBErrorCode.AlreadyExistUID)) return error;
        await UpdateMyInfoAsync();
        return isDone() ? DBErrorCode.None : isKnown ? error : DBErrorCode.UnknownError;
    }

    // ---- Founding, joining and leaving a team ----

    public async Task<DBErrorCode> CreateMyTeamAsync(string teamName, string teamDesc, int badgeIndex, int minLevel, bool isClosed)
    {
        if (!IsTeamDBValid) return DBErrorCode.NoInternetConnection;
        if (HasTeam) return DBErrorCode.AlreadyHasJoinedTeam;
        isCreating = true;
        var error = await Certain(Create(), () => GetTrovan.IsCreatingMyTeam && MyRank == MemberRank.Leader);
        if (error == DBErrorCode.None) await UpdateMyInfoAsync(() => MyRank == MemberRank.Leader);
        isCreating = false;
        if (error != DBErrorCode.UnknownError) EndCreating(error == DBErrorCode.None);
        if (error != DBErrorCode.None) return error;
        Announce(GetTrovan.GetMemberJoinedSystemMessage(GetTrovan.MyUserName));
        TeamLogHelper.SendTeamLog(TeamLogAction.Create, TeamData);
        return DBErrorCode.None;

        async Task<DBErrorCode> Create()
        {
            bool mayHaveOne = GetTrovan.IsCreatingMyTeam; // the service may have handled an earlier try to which there was no answer
            GetTrovan.IsCreatingMyTeam = true;
            var answer = await server.CreateTeam(teamName, teamDesc, isClosed, minLevel, GetTrovan.GetTeamMetaData($"{badgeIndex}"));
            if (answer == DBErrorCode.AlreadyHasJoinedTeam) GetTrovan.IsCreatingMyTeam = mayHaveOne;
            return answer;
        }
    }

    /// <summary>Called when it's known whether the team was founded. If it was, the player pays for it, but only once.</summary>
    void EndCreating(bool isCreated)
    {
        if (!GetTrovan.IsCreatingMyTeam) return;
        Preferences.Together(() =>
        {
            GetTrovan.IsCreatingMyTeam = false;
            if (isCreated) GetTrovan.AfterCreateMyTeam(TeamData);
        });
    }

    /// <summary>
    /// Joins a team. A closed team has to accept the player first: then <see cref="DBErrorCode.PendingJoinRequest"/> is returned.
    /// </summary>
    public async Task<DBErrorCode> JoinTeamAsync(string teamId, string enteredFrom)
    {
        if (!IsTeamDBValid) return DBErrorCode.NoInternetConnection;
        if (HasTeam) return DBErrorCode.AlreadyHasJoinedTeam;
        var error = await Certain(server.Join(teamId), () => TeamData.UId == teamId || IsPendingTeamId(teamId));
        if (error != DBErrorCode.None) return error;
        await UpdateMyInfoAsync(() => TeamData.UId == teamId || IsPendingTeamId(teamId));
        if (HasTeam)
        {
            Announce(GetTrovan.GetMemberJoinedSystemMessage(GetTrovan.MyUserName));
            TeamLogHelper.SendTeamLog(TeamLogAction.Join, TeamData, enteredFrom);
            return DBErrorCode.None;
        }
        if (!IsPendingTeamId(teamId)) return DBErrorCode.UnknownError;
        SendChatMessageAsync(teamId, GetTrovan.MyUserId, GetTrovan.MyUserName, ChatType.JoinRequest,
            GetTrovan.GetJoinRequestSystemMessage(GetTrovan.MyUserName)).Forget();
        return DBErrorCode.PendingJoinRequest;
    }

    public async Task<DBErrorCode> LeaveTeamAsync()
    {
        if (!IsTeamDBValid) return DBErrorCode.NoInternetConnection;
        if (!HasTeam) return DBErrorCode.UserNotJoinTeam;
        var error = await Certain(server.Leave(), () => !HasTeam);
        if (error != DBErrorCode.None) return error;
        DeleteHeartRequest(GetTrovan.MyUserId);
        Announce(GetTrovan.GetMemberLeftSystemMessage(GetTrovan.MyUserName));
        TeamLogHelper.SendTeamLog(TeamLogAction.Leave, TeamData);
        SetTeam(Team.None, MemberRank.None, []);
        ForgetLostTeam();
        OnMyDataChanged();
        UpdateMyInfoAsync().Forget();
        return DBErrorCode.None;
    }

    // ---- Leading a team ----

    public async Task<DBErrorCode> EditTeamAsync(int badgeIndex, string description, bool isClosed, int minLevel)
    {
        if (!IsTeamDBValid) return DBErrorCode.NoInternetConnection;
        if (!HasTeam) return DBErrorCode.UserNotJoinTeam;
        var metaData = TeamData.MetaData.SetItem(QarthTeamDataConverter.BadgeKey, $"{badgeIndex}");
        var error = await Certain(server.UpdateTeam(description, isClosed, minLevel, metaData), () =>
            (TeamData.BadgeIndex, TeamData.Description, TeamData.IsClosed, TeamData.MinLevel) == (badgeIndex, description,
                isClosed, minLevel));
        if (error != DBErrorCode.None) return error;
        TeamData = TeamData with { BadgeIndex = badgeIndex, Description = description, IsClosed = isClosed, MinLevel = minLevel,
            MetaData = metaData };
        OnMyDataChanged();
        TeamLogHelper.SendTeamLog(TeamLogAction.Edit, TeamData);
        return DBErrorCode.None;
    }

    public async Task<DBErrorCode> KickMemberAsync(string memberId, string memberName)
    {
        if (!IsTeamDBValid) return DBErrorCode.NoInternetConnection;
        var error = await Certain(server.Kick(memberId), () => HasTeam && !TeamData.Members.ContainsKey(memberId));
        if (error != DBErrorCode.None) return error;
        chat.Kick(TeamData.UId, memberId).Forget();
        DeleteHeartRequest(memberId);
        Announce(GetTrovan.GetMemberKickedOutSystemMessage(memberName, GetTrovan.MyUserName));
        TeamLogHelper.SendTeamLog(TeamLogAction.Kick, TeamData, memberId);
        SetMembers(TeamData.Members.Remove(memberId));
        return DBErrorCode.None;
    }

    public async Task<DBErrorCode> PromoteMemberAsync(string memberId, string memberName)
    {
        var error = await ChangeRank(memberId, MemberRank.CoLeader);
        if (error != DBErrorCode.None) return error;
        SendChatMessageAsync(TeamData.UId, memberId, memberName, ChatType.System,
            SystemMessage.Of(SystemMessage.Promoted, memberName)).Forget();
        TeamLogHelper.SendTeamLog(TeamLogAction.Promote, TeamData);
        return DBErrorCode.None;
    }

    public Task<DBErrorCode> DemoteMemberAsync(string memberId) => ChangeRank(memberId, MemberRank.Member);

    async Task<DBErrorCode> ChangeRank(string memberId, MemberRank rank)
    {
        if (!IsTeamDBValid) return DBErrorCode.NoInternetConnection;
        var error = await Certain(server.UpdateRank(memberId, rank), () => TeamData.RankOf(memberId) == rank);
        if (error == DBErrorCode.None && TeamData.Members.TryGetValue(memberId, out var member))
            SetMembers(TeamData.Members.SetItem(memberId, member with { Rank = rank }));
        return error;
    }

    /// <summary>Shows a change that the service has made. The player needn't wait until the team is loaded again.</summary>
    void SetMembers(ImmutableDictionary<string, TeamMember> members)
    {
        TeamData = TeamData with { Members = members, CurrentMemberCount = members.Count };
        OnMyDataChanged();
        UpdateMyInfoAsync().Forget();
    }

    // ---- Requests to join ----

    public async Task<DBErrorCode> AcceptJoinRequestAsync(ChatMessage request)
    {
        var error = await ChangeRank(request.SenderId, MemberRank.Member);
        if (error is not (DBErrorCode.None or DBErrorCode.NotExistUserID or DBErrorCode.AlreadyHasJoinedTeam)) return error;
        Answer(request, error == DBErrorCode.None);
        if (error != DBErrorCode.None) return error;
        SendChatMessageAsync(TeamData.UId, request.SenderId, request.Sender, ChatType.System,
            GetTrovan.GetMemberAcceptedSystemMessage(request.Sender, GetTrovan.MyUserName)).Forget();
        Announce(GetTrovan.GetMemberJoinedSystemMessage(request.Sender));
        await UpdateMyInfoAsync(() => TeamData.Members.ContainsKey(request.SenderId));
        return DBErrorCode.None;
    }

    public async Task<DBErrorCode> DeclineJoinRequestAsync(ChatMessage request)
    {
        if (!IsTeamDBValid) return DBErrorCode.NoInternetConnection;
        var error = await server.RefuseJoin(request.SenderId);
        if (error is DBErrorCode.None or DBErrorCode.NotAwaitingUser) Answer(request, false);
        TeamLogHelper.SendTeamLog(TeamLogAction.Decline, TeamData);
        return error;
    }

    /// <summary>Sends the answer to a request to join, and removes the request from the chat.</summary>
    void Answer(ChatMessage request, bool isAccepted)
    {
        chat.AnswerJoinRequest(TeamData.UId, request.SenderId, isAccepted).Forget();
        chat.DeleteChat(TeamData.UId, request.UId).Forget();
        OnChatMessageDeleted(request.UId);
    }

    // ---- The player ----

    /// <summary>Sends the player's level and round of the golden cup. If `crown` is negative, the last round is kept.</summary>
    public async Task<DBErrorCode> UpdateMyScoreAsync(int level, int crown)
    {
        GetTrovan.Level = level;
        if (crown >= 0) GetTrovan.Crown = crown;
        if (!IsTeamDBValid) return DBErrorCode.NoInternetConnection;
        return HasTeam ? await server.UpdateMe() : DBErrorCode.UserNotJoinTeam;
    }

    /// <summary>
    /// Changes the player's name, also for their team and for teams that they have asked to join. Returns false if that isn't possible now:
    /// the player then keeps the old name.
    /// </summary>
    public async Task<bool> ChangeNameAsync(string userName)
    {
        if (IsNameRead && !isKnown) await UpdateMyInfoAsync();
        if (IsNameRead && !isKnown) return false;
        string before = GetTrovan.MyUserName;
        GetTrovan.MyUserName = userName;
        if (IsNameRead && (!IsTeamDBValid
            || await Certain(server.UpdateMe(), () => isKnown && GetTrovan.MyUserName == userName) != DBErrorCode.None))
        {
            GetTrovan.MyUserName = before;
            return false;
        }
        if (HasTeam) UpdateMyInfoAsync().Forget();
        return true;
    }
}
