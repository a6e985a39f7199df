using System.Numerics;

namespace Zephra.Engine;

public class Button(Action<SceneObject>? tapped = null) : Control
{
    /// <summary>In seconds: so long the player has a price before his eyes until a click can mean it.</summary>
    const double Notice = 0.8;

    /// <summary>In seconds: who still clicks then, with the price before his eyes all the time, means it in any case.</summary>
    const double Insistence = 5;

    /// <summary>In the world: a button that has gone farther stands elsewhere.</summary>
    const float Sway = 0.1f;

    Vector2 place;

    /// <summary>Since when it takes something, stands here and can be clicked, in seconds since the program's start.</summary>
    double offeredSince;

    /// <summary>Receives the button's object. Add with +=, replace all with =, remove all with null.</summary>
    public Action<SceneObject>? Tapped { get; set; } = tapped;

    /// <summary>
    /// It takes something that the player wouldn't get back. Such a button answers only clicks of a series that began when it had stood
    /// there for a moment; all others answer at once.
    /// </summary>
    public bool Costs { get; set; }

    /// <summary>
    /// It uses up something that the player has. Such a button never keeps him waiting; it only doesn't answer clicks of a series that
    /// began on something else, before it was there.
    /// </summary>
    public bool Spends { get; set; }

    /// <summary>Who clicks now means this button.</summary>
    internal bool IsNoticed => IsMeant(ClickSeries.IsOver ? Clock.SinceStart : ClickSeries.Began);

    bool IsMeant(double began) => Costs ? began >= offeredSince + Notice || Clock.SinceStart >= offeredSince + Insistence
        : !Spends || began >= offeredSince || ClickSeries.Target == Owner;

    private protected override void Use()
    {
        if (!IsMeant(ClickSeries.Began)) return;
        offeredSince = Clock.SinceStart; // another one is another offer
        Tapped.Call(Owner);
    }

    public override void OnFrame()
    {
        base.OnFrame();
        bool isOffer = Costs || Spends;
        if (isOffer && !App.IsComingBack && Focus.CanReach(this) && Vector2.Distance(Owner.WorldCenter, place) < Sway) return;
        offeredSince = Clock.SinceStart;
        if (isOffer) place = Owner.WorldCenter;
    }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        offeredSince = Clock.SinceStart;
    }
}
