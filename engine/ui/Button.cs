namespace Zephra.Engine;

public class Button(Action<SceneObject>? tapped = null) : Control
{
    /// <summary>
    /// The time that a player needs to notice a change, in seconds. If a click comes sooner after a button with <see cref="Stake.Once"/>
    /// has appeared, it was meant for what was there before.
    /// </summary>
    const double ReactionTime = 0.45;

    /// <summary>The time for which a button with <see cref="Stake.Once"/> must be visible before it answers a click, in seconds.</summary>
    const double MinVisibleTime = 1;

    /// <summary>A player who still clicks this many seconds after the button has appeared does mean this button.</summary>
    const double InsistenceTime = 2;

    /// <summary>The time at which the button was last marked as new, in seconds since the program's start.</summary>
    double appearedAt;

    /// <summary>Called with the button's object. Add listeners with +=, replace all with =, remove all with null.</summary>
    public Action<SceneObject>? Tapped { get; set; } = tapped;

    /// <summary>
    /// What a click on this button takes from the player. A button that takes something answers only clicks that are meant for it.
    /// </summary>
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
    /// Marks the button as new: clicks of a series that has begun before aren't meant for it. Called when the button appears, when it can
    /// be reached again, and when it gets another effect.
    /// </summary>
    public void MarkAsNew() => appearedAt = Clock.SinceStart;

    /// <summary>
    /// Whether the latest key press was meant for this button, by the same rules as a click. For keys that do the same as the button.
    /// </summary>
    public bool IsMeantByKey => Answers;

    /// <summary>Whether a click at this moment would be meant for this button.</summary>
    internal bool IsNoticed => IsMeant(ClickSeries.At(Owner.WorldCenter));

    private protected override bool Answers => IsMeant(ClickSeries.Current);

    bool IsMeant(ClickSeries clicks)
    {
        if (Stake == Stake.Nothing) return true;
        bool hasAnswered = clicks.Answered == Owner;
        // Who has used one helper may want the next one, too.
        bool mayTakeMore = Stake == Stake.EachTime && clicks.Answered?.Get<Button>()?.Stake == Stake.EachTime;
        if (App.IsComingBack || clicks.HasTaken && !mayTakeMore) return false;
        double now = Clock.SinceStart, since = hasAnswered ? appearedAt : Math.Max(appearedAt, clicks.AnsweredAt);
        bool isSeen = Stake == Stake.EachTime ? clicks.Began > since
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
