namespace QarthPlatform.Trovan;

/// <summary>Why a request about teams has failed.</summary>
public enum DBErrorCode
{
    None, NotInitialized, InvalidInput, NotImplemented, AlreadyExistUID, NotExistChatID, NotExistChatMessageID, NoChatMessageProvided,
    NotExistTeamID, TeamIsFull, NotExistUserID, PendingJoinRequest, AlreadyHasJoinedTeam, ChatTypeMismatch, AlreadySendHeart,
    ReachMaxHeartSendCount, NoAuthority, NotExistMemberID, UserNotJoinTeam, LevelIsNotEnough, NoInternetConnection, NotAwaitingUser,
    TransactionFail, InappropriateParameter, KickedMemberID, ServerError, UnknownError,
}
