namespace Zephra;

/// <summary>What came of joining a race.</summary>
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
    FailRegisterIsNull,
    FailCouldNotFindTargetRanking,
    FailInitialize,
    FailUnknownResultCase,
}
