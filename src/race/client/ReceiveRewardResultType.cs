namespace Zephra;

/// What came of asking for a race's prize.
public enum ReceiveRewardResultType
{
    Success,
    SuccessButNotRanked,
    FailUnknowReasonCase,
    FailInvalidInput,
    FailRankingNotFound,
    FailStillOngoing,
    FailAlreadyClaimed,
    FailServerException,
    FailUnknownResultCase,
}
