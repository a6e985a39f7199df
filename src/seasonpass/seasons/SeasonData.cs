namespace Zephra;

/// Seasons that have the same steps.
public sealed record SeasonData(ISeasonTimeData TimeData, SeasonStepData[] StepDatas);
