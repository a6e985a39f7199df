/*
 * Groups the errors by hundreds; an EntryResp carries one of them.
 */
namespace QarthModule.TeamRef;

/// <summary>The errors of the cloud functions that register players and find them.</summary>
public enum ErrorCode : short
{
    None, NetworkError = 100,
    Maintaining = 201, NotMatchVersion, NotExistFunction, InappropriateParameter,
    /// <summary>
    /// Names without a number count on from the one before: NotExistChatID is 302, TeamIsFull 305.
    /// A new name in the middle shifts the later ones.
    /// </summary>
    AlreadyExistUID = 301, NotExistChatID, NotExistChatMessageID, NotExistTeamID, TeamIsFull, NotExistUserID, PendingJoinRequest,
    AlreadyHasJoinedTeam, ChatTypeMismatch, AlreadySendHeart, ReachMaxHeartSendCount, NoAuthority, NotExistMemberID, UserNotJoinTeam,
    LevelIsNotEnough, NoInternetConnection, TransactionFail, EventTimeExpired, NotEnoughGoal, AlreadyReceiveReward, EventStillRunning,
    NotParticipatedEvent, KickMemberID,
}
