namespace Zephra.Tools;

/// <summary>Lets balls fly through boards that are hard on the physics, and checks their positions after every step.</summary>
static class PhysicsSoak
{
    static readonly Func<SoakScene>[] scenes =
    [
        () => new ClosedCellScene(), () => new NarrowGapsScene(), () => new GuideLineScene(), () => new SlidingScene(),
        () => new ChurnScene(),
    ];

    /// <summary>
    /// Prints a line for each scene. Returns 0 if there was no fault in any scene, and if a second run gave exactly the same result.
    /// </summary>
    public static int Run(TextWriter output, long ballSteps)
    {
        int result = 0;
        foreach (var create in scenes)
        {
            SoakScene scene = create(), again = create();
            Parallel.ForEach([scene, again], run =>
            {
                while (run.BallSteps < ballSteps / scenes.Length) run.Step();
            });
            bool isSame = scene.Hash == again.Hash;
            output.WriteLine($"{scene.GetType().Name}: {scene.BallSteps} ball-steps, {scene.Faults} faults, "
                + $"{(isSame ? "same" : "DIFFERENT")} hash {scene.Hash:x16}");
            if (scene.FirstFault != null) output.WriteLine($"  {scene.FirstFault}");
            if (!isSame || scene.Faults > 0) result = 1;
        }
        return result;
    }
}
