namespace Zephra.Tools;

/// <summary>Finds the life of the blocks and the scores for stars that make a sketched level as hard as it should be.</summary>
static class Tuner
{
    /// <summary>
    /// The factors that can be tried, from 1 to about 50, each 2 % larger than the last. A block's life is the number of its colour times
    /// the factor.
    /// </summary>
    static readonly double[] units = [.. Enumerable.Range(0, 201).Select(i => Math.Pow(1.02, i))];

    /// <summary>
    /// The most volleys that a beginner may need, in proportion to the number that the level should take. Without this limit, a level could
    /// pass in which a beginner plays on and on, for example because walls protect the blocks.
    /// </summary>
    const double BeginnersShare = 1.25;

    /// <summary>The number of volleys that a beginner may need in any level, however short it is.</summary>
    const double MaxBeginnersTurns = 12;

    /// <summary>
    /// Sets the life of the blocks and the scores for stars. Takes a minute or two, and reports each try. Returns a description of the
    /// result.
    /// </summary>
    public static string Tune(Sketch sketch, Action<string> tell)
    {
        double wanted = WantedClears(sketch);
        int low = 0, high = units.Length - 1;
        while (low < high)
        {
            int middle = (low + high + 1) / 2;
            var verdict = Try(middle, 40, 1);
            bool isRight = verdict.Clears >= wanted && verdict.Turns <= sketch.MaxVolleys + 0.3;
            if (isRight && IsForBeginners(40, 1)) low = middle;
            else high = middle - 1;
        }
        // Plays with other random seeds than before, as the results of the tries are partly luck.
        var final = Try(low, 100, 101);
        while ((final.Clears < wanted - 0.02 || !IsForBeginners(100, 101)) && low > 0) final = Try(--low, 100, 101);
        SetStars(sketch.Level, final.Scores);
        return $"{Life()}, {final}, stars from {sketch.Level.star1}, {sketch.Level.star2} and {sketch.Level.star3} points";

        string Life() => $"life up to {TileData.HighestLife(sketch.Level.tiles)}";

        Verdict Try(int unit, int matches, int firstSeed)
        {
            sketch.SetLife(units[unit]);
            var verdict = Verdict.Of(sketch.Level, matches, sketch.IsEasy, firstSeed);
            tell($"{Life()}: {verdict}");
            return verdict;
        }

        bool IsForBeginners(int matches, int firstSeed)
        {
            var verdict = Verdict.Of(sketch.Level, matches, isBeginner: true, firstSeed);
            tell($"{Life()}, beginners: {verdict}");
            return verdict.Clears >= sketch.BeginnersClears
                && verdict.Turns <= Math.Max(MaxBeginnersTurns, BeginnersShare * sketch.MaxVolleys);
        }
    }

    /// <summary>
    /// Returns the wanted share of wins. In ordinary levels it falls slowly with the level's number, and faster within each ten levels.
    /// </summary>
    static double WantedClears(Sketch sketch)
    {
        int sinceCrest = Math.Max(0, sketch.Number % 10 - 1);
        return sketch switch
        {
            { WantedClears: > 0 } => sketch.WantedClears,
            { Level.type: LevelType.HARD } => 0.62,
            { Level.type: LevelType.SUPERHARD } => 0.45,
            { IsEasy: true } => 1,
            _ => 0.97 - 0.08 * sketch.Number / 120 - 0.0067 * sinceCrest,
        };
    }

    /// <summary>
    /// Sets the scores for stars: every win gets a star, two of three wins get a second one, and the best quarter gets a third one.
    /// </summary>
    static void SetStars(LevelData level, int[] scores)
    {
        static int Round(double score) => score < 500 ? (int)score / 10 * 10 : (int)score / 50 * 50;
        level.star1 = Math.Max(10, Round(scores[0] * 0.6));
        level.star2 = Math.Max(level.star1 + 10, Round(scores[scores.Length / 3]));
        level.star3 = Math.Max(level.star2 + 10, Round(scores[scores.Length * 3 / 4]));
    }
}
