/*
 * Separates failures before registration (initialization, season lookup) from the service's own
 * replies to it.
 */
namespace Zephra;

/// <summary>The result of joining a race.</summary>
public enum JoinResultType
{
    Success,
    AlreadyJoined,
    FailUnknownReasonCase,
    FailInvalidInput,
    FailNoRankingAvailable,
    FailCannotRegisterToThisRanking,
    FailServerException,
    FailGetRankingsIsNull,
    /// <summary>
    /// Registration got no usable answer, yet may have succeeded.
    /// </summary>
    FailRegisterIsNull,
    FailCouldNotFindTargetRanking,
    FailInitialize,
    FailUnknownResultCase,
}
