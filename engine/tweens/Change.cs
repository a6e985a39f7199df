using System.Numerics;

namespace Zephra.Engine;

/// <summary>Tweens up to four numbers of an object from their values at the start to the target values.</summary>
sealed class Change<T>(T thing, Property property, Func<T, Vector4> read, Action<T, Vector4> write, Vector4 to, float seconds)
    : Tween(thing, seconds, Engine.Ease.OutQuad)
{
    readonly T thing = thing;
    readonly Property property = property;
    Vector4 from, to = to;
    bool hasBegun;

    /// <summary>Whether the target values are relative to those at the start.</summary>
    public bool IsRelative { get; set; }

    /// <summary>Whether the value is an angle in degrees, which takes the shorter way round.</summary>
    public bool IsAngle { get; init; }

    /// <summary>Whether the values return to those at the start, as when something shakes.</summary>
    public bool SwingsBack { get; init; }

    private protected override void Apply(int round, float way, bool withCallbacks)
    {
        if (!hasBegun) Begin();
        write(thing, Vector4.Lerp(from, to, Next == Again.Onward ? round + way : way));
    }

    void Begin()
    {
        if (property != Property.None) EndOthers(thing!, property);
        hasBegun = true;
        from = read(thing);
        if (IsRelative) to += from;
        else if (IsAngle) from.X = to.X - MathF.IEEERemainder(to.X - from.X, 360);
    }

    internal override void GiveWay(object thing, Property property)
    {
        if (HasEnded || !ReferenceEquals(this.thing, thing) || (this.property & property) == 0) return;
        if (SwingsBack && hasBegun) write(this.thing, from);
        Kill();
    }

    internal override void StartAnew()
    {
        base.StartAnew();
        if (!hasBegun) return;
        hasBegun = false;
        to -= from;
        IsRelative = true;
    }
}
