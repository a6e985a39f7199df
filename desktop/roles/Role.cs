using Zephra.Engine;

namespace Zephra.Desktop;

/// <summary>
/// A way in which the program runs, chosen by its arguments: as the whole game, the level editor, a single screen or a measurement.
/// </summary>
abstract partial class Role
{
    /// <summary>Returns the role that the arguments name, or null if they don't name any.</summary>
    public static Role? Of(string[] arguments)
    {
        Role? measure = null;
        FindMeasure(arguments, ref measure);
        return measure ?? arguments switch
        {
            [] => new WholeGame(),
            ["editor"] => new LevelEditor(),
            // Builds for players don't have the following options.
            ["--developer"] when Define.IS_DEVELOP => new WholeGame(isDeveloper: true),
            [var name, ..] when Define.IS_DEVELOP && Gallery.Find(name) is { } screen => new SingleScreen(screen),
            _ => null,
        };
    }

    /// <summary>Finds the measurement that the arguments name. Builds for players come without measurements.</summary>
    static partial void FindMeasure(string[] arguments, ref Role? measure);

    /// <summary>The aspect ratio with which the window opens for the first time, width divided by height.</summary>
    public virtual float Shape => Canvas.Width / Canvas.Height;

    /// <summary>Prepares the start. Returns null, or the reason why the program can't start.</summary>
    public virtual string? Prepare() => null;

    public abstract void Begin(Window window);

    /// <summary>Called once, when the program ends.</summary>
    public virtual void End() { }
}
