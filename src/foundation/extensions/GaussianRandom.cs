namespace Zephra;

/// <summary>Draws random numbers from a normal distribution.</summary>
public static class GaussianRandom
{
    const int RandomTryCount = 500;

    public static double NextNormal()
    {
        double u1 = 1 - Random.Shared.NextDouble(), u2 = 1 - Random.Shared.NextDouble();
        return Math.Sqrt(-2 * Math.Log(u1)) * Math.Sin(Math.Tau * u2);
    }

    public static double Next(double mean, double standardDeviation) => NextNormal() * standardDeviation + mean;

    /// <summary>
    /// Returns a random number between `min` and `max`, both excluded. If many draws in a row are outside of this range, returns the mean.
    /// </summary>
    public static double NextClamped(double mean, double deviation, double min, double max)
    {
        for (int i = 0; i < RandomTryCount; i++)
        {
            double drawn = Next(mean, deviation);
            if (drawn > min && drawn < max) return drawn;
        }
        return mean;
    }
}
