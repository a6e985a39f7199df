namespace Zephra;

/// <summary>A random number generator that can be cloned. The clone draws the same numbers as the original from then on.</summary>
public sealed class ClonableRandom(ulong state) : Random
{
    const double Unit = 1.0 / (1ul << 53);

    public ClonableRandom DeepClone() => new(state);

    /// <summary>
    /// Returns a number from 0 to less than 1. The state goes through all its values before it repeats one. The mixing makes the numbers of
    /// neighbouring states unrelated.
    /// </summary>
    protected override double Sample()
    {
        ulong mixed = state += 0x9E3779B97F4A7C15;
        mixed = (mixed ^ mixed >> 30) * 0xBF58476D1CE4E5B9;
        mixed = (mixed ^ mixed >> 27) * 0x94D049BB133111EB;
        return ((mixed ^ mixed >> 31) >> 11) * Unit;
    }

    // Without these overrides, the base class would take some numbers from a generator of its own, which a clone doesn't share.

    public override int Next() => Next(int.MaxValue);

    public override int Next(int minValue, int maxValue) => (int)NextInt64(minValue, maxValue);

    public override void NextBytes(byte[] buffer) => NextBytes(buffer.AsSpan());

    public override void NextBytes(Span<byte> buffer)
    {
        foreach (ref byte one in buffer) one = (byte)Next(256);
    }
}
