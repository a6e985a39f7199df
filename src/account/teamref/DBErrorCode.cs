namespace QarthModule.TeamRef;

/// <summary>Why something to do with the registry of players didn't work.</summary>
public enum DBErrorCode
{
    None, AlreadyExistUID, NotExistChatID, NotExistChatMessageID, NotExistTeamID, TeamIsFull, NotExistUserID, PendingJoinRequest,
    AlreadyHasJoinedTeam, ChatTypeMismatch, AlreadySendHeart, ReachMaxHeartSendCount, NoAuthority, NotExistMemberID, UserNotJoinTeam,
    LevelIsNotEnough, NoInternetConnection, TransactionFail, InappropriateParameter, KickMemberID,
}

static class ErrorCodeExtensions
{
    /// <summary>For the player, all that has no name here is a service that can't be reached.</summary>
    public static DBErrorCode ToDBErrorCode(this ErrorCode error) => error switch
    {
        ErrorCode.None => DBErrorCode.None,
        ErrorCode.InappropriateParameter => DBErrorCode.InappropriateParameter,
        ErrorCode.KickMemberID => DBErrorCode.KickMemberID,
        >= ErrorCode.AlreadyExistUID and <= ErrorCode.TransactionFail => DBErrorCode.AlreadyExistUID + (error - ErrorCode.AlreadyExistUID),
        _ => DBErrorCode.NoInternetConnection,
    };

    public static DBErrorCode ToDBErrorCode<T>(this Answer<T> answer) => answer.Trouble switch
    {
        Trouble.None => DBErrorCode.None,
        Trouble.Refused when Enum.TryParse(answer.Reason, out ErrorCode said) => said.ToDBErrorCode(),
        _ => DBErrorCode.NoInternetConnection,
    };
}
