/*
 * Times physics steps alone, without drawing frames. Run drops the result of one measurement, then
 * prints a time and an allocation for each number of balls. Measure builds its scene before the
 * clock starts and keeps it for all rounds, so each round goes on from where the last one left the
 * balls.
 */
using System.Diagnostics;

namespace Zephra.Tools;

/// <summary>Measures how long a physics step takes with 50, 500 and 2,000 balls on a full board.</summary>
static class PhysicsBenchmark
{
    sealed class FullBoardScene : SoakScene
    {
        public FullBoardScene(int balls)
        {
            FillBoard();
            AddBalls(balls);
        }

        public void StepUnchecked() => Arena.Step();
    }

    const int Steps = 300, Rounds = 9;

    public static void Run(TextWriter output)
    {
        Measure(500); // lets the runtime optimise the code
        foreach (int balls in (int[])[50, 500, 2000])
        {
            var (microseconds, bytes) = Measure(balls);
            output.WriteLine($"physics-step-{balls}-balls {microseconds:0.0} us");
            output.WriteLine($"physics-step-{balls}-balls-allocated {bytes} bytes");
        }
    }

    static (double Microseconds, long Bytes) Measure(int balls)
    {
        var scene = new FullBoardScene(balls);
        var times = new double[Rounds];
        long bytes = 0;
        for (int round = 0; round < Rounds; round++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread(), start = Stopwatch.GetTimestamp();
            for (int step = 0; step < Steps; step++) scene.StepUnchecked();
            times[round] = Stopwatch.GetElapsedTime(start).TotalMicroseconds / Steps;
            bytes = (GC.GetAllocatedBytesForCurrentThread() - before) / Steps;
        }
        Array.Sort(times);
        // After sorting, index 9 / 2 = 4 holds the median, which a single disturbed round hardly
        // moves. The bytes are the last round's average per step.
        return (times[Rounds / 2], bytes);
    }
}
