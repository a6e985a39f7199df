namespace Zephra.Engine;

/// <summary>
/// Tweens that run one after another or at the same time, and together behave like a single one. Add the parts first, then set the options
/// that all tweens have:
/// <code>new Sequence().Append(star.ScaleTo(1.2f, 0.1f)).Append(star.ScaleTo(1, 0.2f)).Wait(0.5f).Do(Hide).Id("star")</code>
/// </summary>
public sealed class Sequence() : Tween(null, 0, Engine.Ease.Linear)
{
    readonly record struct Part(double Start, Tween Tween);

    readonly List<Part> parts = [];

    /// <summary>The start of the part that was added last, and the current time in the round, in seconds.</summary>
    double lastStart, at = NotYet;
    int round;

    /// <summary>Adds a tween that begins when everything so far has ended.</summary>
    public Sequence Append(Tween tween) => Insert(Length, tween);

    /// <summary>Adds a tween that begins together with the part that was added last.</summary>
    public Sequence Join(Tween tween) => Insert(lastStart, tween);

    /// <summary>Adds a tween that begins at this time after the sequence's start, in seconds.</summary>
    public Sequence Insert(double start, Tween tween)
    {
        Length = Math.Max(Length, start + tween.JoinSequence());
        lastStart = start;
        int place = parts.Count;
        while (place > 0 && parts[place - 1].Start > start) place--;
        parts.Insert(place, new(start, tween));
        return this;
    }

    public Sequence Wait(float seconds)
    {
        Length += seconds;
        return this;
    }

    /// <summary>Calls the action when everything so far has ended. A sequence that runs backwards doesn't call it.</summary>
    public Sequence Do(Action call) => Append(new Sequence().Then(call));

    private protected override void Apply(int to, float way, bool withCallbacks)
    {
        // Finishes the rounds that have ended since the last frame, with all their callbacks.
        for (; round < to && !HasEnded; round++)
        {
            Run(IsWayBack(round) ? NotYet : Length, withCallbacks);
            if (Next == Again.FromStart) Run(NotYet, false);
            if (Next == Again.Onward) StartPartsAnew();
        }
        bool isWayBack = to < round; // the sequence is part of another one that runs backwards
        round = to;
        Run(time == NotYet ? NotYet : way * Length, withCallbacks && !isWayBack);
    }

    void Run(double to, bool withCallbacks)
    {
        bool isForward = to >= at;
        at = to;
        for (int i = 0; i < parts.Count && !HasEnded; i++)
        {
            var (start, tween) = parts[isForward ? i : parts.Count - 1 - i];
            tween.Seek(to - start, withCallbacks);
        }
    }

    void StartPartsAnew()
    {
        at = NotYet;
        foreach (var part in parts) part.Tween.StartAnew();
    }

    internal override void StartAnew()
    {
        base.StartAnew();
        round = 0;
        StartPartsAnew();
    }

    public override void Kill()
    {
        base.Kill();
        foreach (var part in parts) part.Tween.Kill();
    }

    internal override void GiveWay(object thing, Property property)
    {
        foreach (var part in parts) part.Tween.GiveWay(thing, property);
    }

    internal override void KillParts(object id)
    {
        base.KillParts(id);
        foreach (var part in parts) part.Tween.KillParts(id);
    }

    /// <summary>
    /// Whether the sequence has ended, or all objects that its remaining parts would change are destroyed. Null if no part remains.
    /// </summary>
    internal override bool? IsGone
    {
        get
        {
            if (base.IsGone == true) return true;
            bool? gone = null;
            foreach (var (_, tween) in parts)
            {
                if (tween.IsOver || tween.IsGone is not { } isGone) continue;
                if (!isGone) return false;
                gone = true;
            }
            return gone;
        }
    }
}
