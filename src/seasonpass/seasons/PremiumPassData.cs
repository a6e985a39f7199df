/*
 * Holds the fixed tables from which the seasons are made: what each step costs in badges, what it
 * gives on either side, and when each series runs. Two step lists are written out, and a third is
 * combined from them. Static fields are initialized from top to bottom, so the lists have to stay
 * above the combined one, and all three above AllSeasonData, or null would be read.
 */
namespace Zephra;

/// <summary>
/// All seasons of the season pass, in several series. The seasons of a series have the same steps. Each season lasts two weeks. The last
/// series never ends.
/// </summary>
public static class PremiumPassData
{
    /// <summary>
    /// The length of one season in days, shared by all series. The second series spans 42 days,
    /// which is three whole seasons; another length may no longer divide it evenly.
    /// </summary>
    const int Days = 14;

    /// <summary>
    /// Each entry has the badges for that step alone, then the free and the premium rewards. The
    /// position is the step's index: 0 is open from the start, 1 to 25 take badges, 171 in total,
    /// and 26 is the bonus. The progress bar divides by the goal and passes over the first and the
    /// bonus step, so only these two can have a goal of 0.
    /// </summary>
    static readonly SeasonStepData[] firstSteps =
    [
        new(0, [new("coin", 10)], [new("coin", 20)]),
        new(1, [new("hammer", 1)], [new("laser", 1)]),
        new(3, [], [new("hammer", 1)]),
        new(5, [new("bubbleball", 1)], [new("doubleball", 1)]),
        new(3, [], [new("thunder", 1)]),
        new(5, [new("laser", 1)], [new("coin", 40), new("hammer", 1)]),
        new(5, [], [new("bubbleball", 1)]),
        new(7, [new("doubleball", 1)], [new("laser", 1)]),
        new(5, [], [new("thunder", 1)]),
        new(7, [new("thunder", 1)], [new("flameball", 1)]),
        new(10, [new("coin", 15), new("hammer", 1)], [new("coin", 40), new("doubleball", 1)]),
        new(10, [new("bubbleball", 1)], [new("laser", 1)]),
        new(5, [], [new("thunder", 1)]),
        new(10, [new("thunder", 1)], [new("trioball", 1)]),
        new(5, [], [new("hammer", 1)]),
        new(10, [new("coin", 20), new("doubleball", 1)], [new("coin", 60), new("thunder", 1)]),
        new(10, [new("hammer", 1)], [new("flameball", 1)]),
        new(5, [], [new("laser", 1)]),
        new(10, [new("flameball", 1)], [new("removeghost", 1)]),
        new(5, [], [new("hammer", 1)]),
        new(10, [new("coin", 20), new("thunder", 1)], [new("coin", 80), new("laser", 1)]),
        new(10, [new("trioball", 1)], [new("hammer", 2)]),
        new(5, [], [new("doubleball", 2)]),
        new(10, [new("hammer", 1)], [new("thunder", 2)]),
        new(5, [], [new("laser", 2)]),
        new(10, [new("coin", 25), new("laser", 1)], [new("coin", 100), new("hammer", 2), new("thunder", 2)]),
        new(0, [], [new("hammer", 1), new("doubleball", 1), new("thunder", 1), new("coin", 240), new("laser", 1)]),
    ];

    /// <summary>
    /// The goals add up to 133 here. This list also lends its goals to the second series, matched
    /// by position: step 10 keeps its rewards from the first list but takes 7 badges instead of 10.
    /// Zip stops at the end of the shorter list, so both need the same 27 entries, or the bonus
    /// would be cut off.
    /// </summary>
    static readonly SeasonStepData[] steps =
    [
        new(0, [new("coin", 10)], [new("coin", 20)]),
        new(1, [new("trioball", 1)], [new("laser", 1)]),
        new(3, [], [new("hammer", 1)]),
        new(5, [new("coin", 15)], [new("doubleball", 1)]),
        new(3, [], [new("thunder", 1)]),
        new(5, [new("hammer", 1)], [new("coin", 40), new("hammer", 1)]),
        new(5, [], [new("bubbleball", 1)]),
        new(7, [new("flameball", 1)], [new("laser", 1)]),
        new(5, [], [new("thunder", 1)]),
        new(5, [new("thunder", 1)], [new("flameball", 1)]),
        new(7, [new("coin", 15), new("doubleball", 1)], [new("coin", 40), new("trioball", 1)]),
        new(5, [], [new("laser", 1)]),
        new(5, [new("laser", 1)], [new("bubbleball", 1)]),
        new(7, [], [new("doubleball", 1)]),
        new(5, [new("bubbleball", 1)], [new("hammer", 1)]),
        new(7, [], [new("coin", 50), new("thunder", 1)]),
        new(5, [new("coin", 20)], [new("flameball", 1)]),
        new(5, [], [new("doubleball", 1)]),
        new(7, [new("doubleball", 1)], [new("removeghost", 1)]),
        new(5, [], [new("trioball", 1)]),
        new(7, [new("trioball", 1)], [new("coin", 50), new("laser", 1)]),
        new(5, [], [new("hammer", 1)]),
        new(5, [new("hammer", 1)], [new("doubleball", 1)]),
        new(7, [], [new("thunder", 1)]),
        new(5, [new("laser", 1)], [new("laser", 1)]),
        new(7, [new("coin", 20), new("thunder", 1)], [new("coin", 60), new("hammer", 1), new("thunder", 1)]),
        new(0, [], [new("hammer", 1), new("doubleball", 1), new("thunder", 1), new("coin", 60), new("laser", 1)]),
    ];

    /// <summary>The steps of the second series of seasons: the first season's rewards, for as few badges as in later seasons.</summary>
    static readonly SeasonStepData[] secondSteps = [.. firstSteps.Zip(steps, (first, later) => first with { goal = later.goal })];

    /// <summary>
    /// The series are in order of time and don't overlap. The third starts on the day given as the
    /// end of the second, so these two dates have to be changed together. Between the first series
    /// and the second, there are weeks without a season.
    /// </summary>
    public static IReadOnlyList<SeasonData> AllSeasonData { get; } =
    [
        new(new SeasonTimeSimpleData(new(2022, 3, 25), Days), firstSteps),
        new(new SeasonTimeLoopData(new(2022, 6, 10), Days, new(2022, 7, 22)), secondSteps),
        new(new SeasonTimeLoopData(new(2022, 7, 22), Days), steps),
    ];
}
