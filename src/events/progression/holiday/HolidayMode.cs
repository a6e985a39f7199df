namespace Zephra;

/// <summary>The levels of a yearly event.</summary>
public sealed class HolidayMode(GAME_MODE id, string folder, Func<PackData> pack) : GameMode(id)
{
    public EventInfo Event => EventManager.GetEvent(Enum.Parse<EVENT_TYPE>($"{Id}"))!;

    public override PackData Pack => pack();
    protected override string StagePath => $"005_SEASON/{folder}";
    public override Phrase GetCaption(LevelData level) => new("EVENT LEVEL - {0}", level.index + 1);

    public override Task<string?> ShowResult(GameResult result) =>
        EventResultPopup.Open(Event, new(result.Level.index, result.IsClear, result.StarCount, result.WasClear));

    /// <summary>Once the event is over, no more of its levels follow.</summary>
    public override (string Page, object? Param)? GetWayOut(string? choice, LevelData level, GameMode from) =>
        EventManager.Running != Event ? (from.HomePage, "main")
        : choice is "next" && IsLast(level) ? (nameof(EventLevelPage), null)
        : base.GetWayOut(choice, level, from);

    public override (string Page, object? Param) GetWayBack(GameMode from) =>
        EventManager.Running == Event ? (nameof(EventLevelPage), null) : base.GetWayBack(from);
}
