using System.Numerics;

namespace Zephra.Engine;

public class Button(Action<SceneObject>? tapped = null) : Control
{
    /// <summary>In seconds: who clicks sooner after an offer has come meant what was there before.</summary>
    const double Notice = 0.2;

    /// <summary>In seconds: so long an offer stands still before the player until a click is answered.</summary>
    const double Sight = 0.5;

    /// <summary>In seconds: who still clicks at what stands before him means it in any case.</summary>
    const double Insistence = 5;

    /// <summary>In the world: a button that has gone farther stands elsewhere.</summary>
    const float Sway = 0.1f;

    Vector2 place;

    /// <summary>Since when it takes something, stands here and can be clicked, in seconds since the program's start.</summary>
    double offeredSince;

    /// <summary>Receives the button's object. Add with +=, replace all with =, remove all with null.</summary>
    public Action<SceneObject>? Tapped { get; set; } = tapped;

    /// <summary>What takes nothing always answers. All else answers only who means it.</summary>
    public Stake Stake
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            offeredSince = Clock.SinceStart;
        }
    }

    /// <summary>Who clicks now means this button.</summary>
    internal bool IsNoticed => ClickSeries.IsOver ? IsMeant(Clock.SinceStart, null, false) : Answers;

    private protected override bool Answers => IsMeant(ClickSeries.Began, ClickSeries.Answered, ClickSeries.HasTaken);

    bool IsMeant(double began, SceneObject? answered, bool hasTaken)
    {
        double stood = Clock.SinceStart - offeredSince;
        return Stake switch
        {
            Stake.Nothing => true,
            _ when App.IsComingBack => false,
            Stake.Stock when hasTaken => answered == Owner,
            _ when hasTaken => false,
            _ when stood >= Insistence => true,
            Stake.Offer => began >= offeredSince + Notice && stood >= Sight,
            _ => answered == null,
        };
    }

    private protected override void Use()
    {
        if (!Answers) return;
        ClickSeries.HasTaken |= Stake != Stake.Nothing;
        Tapped.Call(Owner);
    }

    public override void OnFrame()
    {
        base.OnFrame();
        if (Stake == Stake.Nothing) return;
        if (!App.IsComingBack && Focus.CanReach(this) && Vector2.Distance(Owner.WorldCenter, place) < Sway) return;
        (offeredSince, place) = (Clock.SinceStart, Owner.WorldCenter);
    }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        offeredSince = Clock.SinceStart;
    }
}
