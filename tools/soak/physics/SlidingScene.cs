/*
 * Moves its blocks before each step, by a time that comes from `Arena.Steps`, so a second run
 * repeats the motion. In every third row a slider passes over four resting blocks, with a fixed
 * block and a spinner beyond them.
 */
using Zephra.Engine;

namespace Zephra.Tools;

/// <summary>Blocks slide over others and close gaps on balls. A covered block is switched off. Some blocks rotate.</summary>
sealed class SlidingScene : SoakScene
{
    const double SecondsPerCell = 0.7, DegreesPerStep = 3;
    const int Range = 3;

    readonly List<(Block Block, Vec Start, Block[] Covered)> sliders = [];
    readonly List<Block> spinners = [];

    public SlidingScene()
    {
        for (int row = 1; row < Rows; row += 3)
        {
            Block[] covered = [.. Enumerable.Range(1, Range + 1).Select(column => AddBox(row, column))];
            sliders.Add((AddBox(row, 1), CenterOf(1, row), covered));
            AddBox(row, Range + 2);
            spinners.Add(AddBox(row, Range + 4));
        }
        AddBalls(200);
    }

    Block AddBox(int row, int column) => AddBox(CenterOf(column, row), 0.58, 0.43);

    protected override void BeforeStep()
    {
        // Swings from 0 to 3 cells and back: after 2.8 seconds, 4 cells have the remainder -2,
        // which gives 2.
        double cells = Math.Abs(Math.IEEERemainder(Arena.Steps * Clock.Step / SecondsPerCell, 2 * Range));
        foreach (var (block, start, covered) in sliders)
        {
            block.Shape.MoveTo(start + new Vec(cells * CellWidth, 0));
            for (int i = 0; i < covered.Length; i++)
            {
                // `covered[i]` lies `i` cells from the slider's start, so at 1.6 cells index 2 is
                // off.
                if (i == (int)Math.Round(cells)) Arena.Remove(covered[i].Shape);
                else Arena.Add(covered[i].Shape);
            }
        }
        foreach (var spinner in spinners) spinner.Shape.MoveTo(spinner.Shape.Position, spinner.Shape.Angle + DegreesPerStep);
    }
}
