using Zephra.Engine;

namespace Zephra.Desktop;

/// <summary>What the program is, from its start to its end.</summary>
abstract partial class Role
{
    /// <summary>Null where the arguments name none.</summary>
    public static Role? Of(string[] arguments)
    {
        Role? measure = null;
        FindMeasure(arguments, ref measure);
        return measure ?? arguments switch
        {
            [] => new WholeGame(),
            ["--developer"] when Define.IS_DEVELOP => new WholeGame(isDeveloper: true), // builds for players don't know the word
            ["editor"] => new LevelEditor(),
            [var name, ..] when Gallery.Find(name) is { } screen => new SingleScreen(screen),
            _ => null,
        };
    }

    /// <summary>What players get can't be measured: it comes without those roles.</summary>
    static partial void FindMeasure(string[] arguments, ref Role? measure);

    /// <summary>Of the window when it opens for the first time: width by height.</summary>
    public virtual float Shape => Canvas.Width / Canvas.Height;

    /// <summary>Before there is anything else. Tells what's in the way; null where nothing is.</summary>
    public virtual string? Prepare() => null;

    public abstract void Begin(Window window);

    /// <summary>When the window has gone.</summary>
    public virtual void End() { }
}
