namespace QarthModule.TeamRef;

/// <summary>The reasons for which a request to the player registry can fail.</summary>
public enum DBErrorCode
{
    None, AlreadyExistUID, NotExistChatID, NotExistChatMessageID, NotExistTeamID, TeamIsFull, NotExistUserID, PendingJoinRequest,
    AlreadyHasJoinedTeam, ChatTypeMismatch, AlreadySendHeart, ReachMaxHeartSendCount, NoAuthority, NotExistMemberID, UserNotJoinTeam,
    LevelIsNotEnough, NoInternetConnection, TransactionFail, InappropriateParameter, KickMemberID,
}

static class ErrorCodeExtensions
{
    /// <summary>Returns the code of the same name, or NoInternetConnection if there's none.</summary>
    public static DBErrorCode ToDBErrorCode(this ErrorCode error) =>
        Enum.TryParse(Enum.GetName(error), out DBErrorCode known) ? known : DBErrorCode.NoInternetConnection;

    public static DBErrorCode ToDBErrorCode<T>(this Answer<T> answer) => answer.Trouble switch
    {
        Trouble.None => DBErrorCode.None,
        Trouble.Refused when Enum.TryParse(answer.Reason, out ErrorCode said) => said.ToDBErrorCode(),
        _ => DBErrorCode.NoInternetConnection,
    };
}
