namespace Zephra;

/// <summary>
/// The tabs that a pad has by itself, with room for others' between the first and the last ones, and how many of its units are as wide as
/// the screen: more make it smaller.
/// </summary>
public sealed record CheatPadInitializer(CheatPadView[] First, CheatPadView[] Last, float ReferenceScale = PadLook.Width)
{
    public static readonly CheatPadInitializer Default = new(
        [new("Cheat", CheatView.Build), new("Player", PlayerView.Build)],
        [
            new("Solver", SolverView.Build), new("PlayRecord", PlayRecordView.Build),
            new(ConsoleLogCheatView.Title, ConsoleLogCheatView.Build),
        ]);
}
