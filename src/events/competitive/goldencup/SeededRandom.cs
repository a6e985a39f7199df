namespace Zephra;

/// <summary>
/// A random number generator that gives the same numbers on every computer. It's Knuth's subtractive generator, written out here because
/// the one in .NET may change.
/// </summary>
public sealed class SeededRandom
{
    const int Most = int.MaxValue, Seed = 161803398, Lag = 21, Length = 55;

    /// <summary>The element at index 0 isn't used.</summary>
    readonly int[] state = new int[Length + 1];
    int next, nextLagging = Lag;

    public SeededRandom(int seed)
    {
        int last = Seed - (seed == int.MinValue ? int.MaxValue : Math.Abs(seed)), value = 1;
        state[Length] = last;
        for (int i = 1; i < Length; i++)
        {
            int place = 21 * i % Length;
            state[place] = value;
            value = Wrap(last - value);
            last = state[place];
        }
        for (int round = 0; round < 4; round++)
            for (int i = 1; i <= Length; i++) state[i] = Wrap(unchecked(state[i] - state[1 + (i + 30) % Length]));
    }

    static int Wrap(int value) => value < 0 ? unchecked(value + Most) : value;

    /// <summary>Returns a number from 0 up to the limit, but never the limit itself.</summary>
    public int Next(int limit)
    {
        next = next % Length + 1;
        nextLagging = nextLagging % Length + 1;
        int value = unchecked(state[next] - state[nextLagging]);
        if (value == Most) value--;
        state[next] = value = Wrap(value);
        return (int)(value * (1.0 / Most) * limit);
    }
}
