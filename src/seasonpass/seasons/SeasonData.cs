namespace Zephra;

/// <summary>Seasons that have the same steps.</summary>
public sealed record SeasonData(ISeasonTimeData TimeData, SeasonStepData[] StepDatas);
