namespace Zephra;

/// The levels of a yearly event.
public sealed class HolidayMode(GAME_MODE id, string folder, Func<PackData> pack) : GameMode(id)
{
    public EventInfo Event => EventManager.GetEvent(Enum.Parse<EVENT_TYPE>($"{Id}"))!;

    public override PackData Pack => pack();
    protected override string StagePath => $"005_SEASON/{folder}";
    public override Phrase GetCaption(LevelData level) => new("EVENT LEVEL - {0}", level.index + 1);

    public override async Task<string?> ShowResult(GameResult result) => await PopupManager.ShowAsync("EventResultPopup",
        new object[] { result.StarCount, result.IsClear, result.LevelNumber, result.WasClear, Event.Type }) as string;

    public override (string Page, object? Param)? GetWayOut(string? choice, LevelData level, GameMode from) => choice switch
    {
        "season_event" or "season_event_complete" => (from.HomePage, "main"),
        "next" when IsLast(level) => (nameof(EventLevelPage), null),
        _ => base.GetWayOut(choice, level, from),
    };
}
