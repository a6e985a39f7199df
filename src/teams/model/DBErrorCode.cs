/*
 * Names why a request about teams failed, and DBResult carries one beside its data. None comes
 * first, so it's the default value and a default DBResult reads as free of errors.
 */
namespace QarthPlatform.Trovan;

/// <summary>The reasons for which a request about teams can fail.</summary>
public enum DBErrorCode
{
    None, NotInitialized, InvalidInput, NotImplemented, AlreadyExistUID, NotExistChatID, NotExistChatMessageID, NoChatMessageProvided,
    NotExistTeamID, TeamIsFull, NotExistUserID, PendingJoinRequest, AlreadyHasJoinedTeam, ChatTypeMismatch, AlreadySendHeart,
    ReachMaxHeartSendCount, NoAuthority, NotExistMemberID, UserNotJoinTeam, LevelIsNotEnough, NoInternetConnection, NotAwaitingUser,
    TransactionFail, InappropriateParameter, KickedMemberID, ServerError, UnknownError,
}
