namespace Zephra;

/// What came of joining a race.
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
