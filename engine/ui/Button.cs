namespace Zephra.Engine;

public class Button(Action<SceneObject>? tapped = null) : Control
{
    /// <summary>In seconds. Clicks that begin sooner after a price has appeared were meant for what was there before.</summary>
    const double ReactionTime = 0.45;

    /// <summary>In seconds, from the price's appearance to the first click that is answered.</summary>
    const double MinVisibleTime = 1;

    /// <summary>In seconds. A player who still clicks after this time means what is there now.</summary>
    const double InsistenceTime = 2;

    /// <summary>When the button appeared, or last began to take something else, in seconds since the program's start.</summary>
    double appearedAt;

    /// <summary>Called with the button's object. Add listeners with +=, replace all with =, remove all with null.</summary>
    public Action<SceneObject>? Tapped { get; set; } = tapped;

    /// <summary>A button that takes something answers only clicks that are meant for it.</summary>
    public Stake Stake
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            MarkAsNew();
        }
    }

    /// <summary>
    /// Called when the button takes something else from now on, or becomes visible. Earlier clicks then weren't meant for it.
    /// </summary>
    public void MarkAsNew() => appearedAt = Clock.SinceStart;

    /// <summary>Whether a key that does the same as this button was meant for it. The same rules hold as for a click.</summary>
    public bool IsMeantByKey => Answers;

    /// <summary>Whether a click at this moment would be meant for this button.</summary>
    internal bool IsNoticed => IsMeant(ClickSeries.At(Owner.WorldCenter));

    private protected override bool Answers => IsMeant(ClickSeries.Current);

    bool IsMeant(ClickSeries clicks)
    {
        if (Stake == Stake.Nothing) return true;
        bool hasAnswered = clicks.Answered == Owner;
        if (App.IsComingBack || clicks.HasTaken && !(hasAnswered && Stake == Stake.EachTime)) return false;
        double now = Clock.SinceStart, since = hasAnswered ? appearedAt : Math.Max(appearedAt, clicks.AnsweredAt);
        bool isSeen = Stake == Stake.EachTime ? clicks.Began >= since
            : clicks.Began >= since + ReactionTime && now >= since + MinVisibleTime;
        return isSeen || now >= Math.Max(since, clicks.Began) + InsistenceTime;
    }

    private protected override void Use()
    {
        if (!Answers) return;
        ClickSeries.Current.HasTaken |= Stake != Stake.Nothing;
        Tapped.Call(Owner);
    }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        MarkAsNew();
    }
}
