namespace QarthPlatform.Trovan;

/// <summary>Why something to do with teams didn't work.</summary>
public enum DBErrorCode
{
    None, NotInitialized, InvalidInput, NotImplemented, AlreadyExistUID, NotExistChatID, NotExistChatMessageID, NoChatMessageProvided,
    NotExistTeamID, TeamIsFull, NotExistUserID, PendingJoinRequest, AlreadyHasJoinedTeam, ChatTypeMismatch, AlreadySendHeart,
    ReachMaxHeartSendCount, NoAuthority, NotExistMemberID, UserNotJoinTeam, LevelIsNotEnough, NoInternetConnection, NotAwaitingUser,
    TransactionFail, InappropriateParameter, KickedMemberID, ServerError, UnknownError,
}
