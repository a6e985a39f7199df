/*
 * Plays a holiday's levels as a game mode: a clear is recorded, the result popup opens, and the
 * answer it returns picks the next page. The pack delegate runs at each access, so nothing is
 * cached here.
 */
namespace Zephra;

/// <summary>The levels of a holiday.</summary>
public sealed class HolidayMode(EVENT_TYPE type, Func<PackData> pack) : GameMode($"{type}")
{
    public EventInfo Event => EventManager.GetEvent(type)!;

    public EVENT_TYPE Holiday => type;
    public override PackData Pack => pack();
    public override string StagePath => $"005_SEASON/{(int)type:D3}_{type}";
    public override string GetResultName(int levelNumber) => $"{LogName}_{levelNumber}";
    /// <summary>
    /// Indexes start at 0, so index 4 reads "EVENT LEVEL - 5".
    /// </summary>
    public override Phrase GetCaption(LevelData level) => new("EVENT LEVEL - {0}", level.index + 1);

    public override void RecordClear(GameResult result)
    {
        base.RecordClear(result);
        LevelRoot.CheatClearPrevLevels(result.Level);
    }

    public override Task<string?> ShowResult(GameResult result) =>
        EventResultPopup.Open(Event, new(result.Level.index, result.IsClear, result.StarCount, result.WasClear));

    /// <summary>
    /// After the last level there's no next one, so Next leads back to the event's page.
    /// </summary>
    public override (string Page, object? Param)? GetWayOut(string? choice, LevelData level) =>
        choice is WayOn.Next && IsLast(level) ? WayBack : base.GetWayOut(choice, level);

    public override (string Page, object? Param) WayBack => (nameof(EventLevelPage), null);
}
