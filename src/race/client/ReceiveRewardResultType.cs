namespace Zephra;

/// <summary>The result of asking for the rewards of a race.</summary>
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

/// <summary>The rewards are item ids with their counts.</summary>
public sealed record ReceiveRewardResult(ReceiveRewardResultType result, IReadOnlyDictionary<string, int> rewardInfo);
