namespace Zephra;

/// <summary>What came of asking for a race's prize.</summary>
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

/// <summary>With what was won, by item.</summary>
public sealed record ReceiveRewardResult(ReceiveRewardResultType result, IReadOnlyDictionary<string, int> rewardInfo);
