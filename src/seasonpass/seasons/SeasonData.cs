namespace Zephra;

/// <summary>A series of seasons with the same steps.</summary>
public sealed record SeasonData(ISeasonTimeData TimeData, SeasonStepData[] StepDatas);
