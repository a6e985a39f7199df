namespace Zephra.Engine;

public class Button(Action<SceneObject>? tapped = null) : Control
{
    /// <summary>
    /// Players need this many seconds to notice a new price: clicks that begin earlier were meant for what was there before.
    /// </summary>
    const double Notice = 0.45;

    /// <summary>The number of seconds that a price must have been there before a click is answered, including its way in.</summary>
    const double Sight = 1;

    /// <summary>A player who still clicks after this many seconds means what is there now.</summary>
    const double Insistence = 2;

    /// <summary>When the button appeared or last began to offer something else, in seconds since the program's start.</summary>
    double cameAt;

    /// <summary>
    /// Called with the button's object when the player uses the button. Add with +=, replace all with =, remove all with null.
    /// </summary>
    public Action<SceneObject>? Tapped { get; set; } = tapped;

    /// <summary>
    /// What a click takes from the player. A button that takes nothing answers each click. Others ignore clicks that were probably meant
    /// for something else.
    /// </summary>
    public Stake Stake
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            ComeAnew();
        }
    }

    /// <summary>
    /// Called when the button begins to offer something else: clicks that were meant for the last offer mustn't buy the new one.
    /// </summary>
    public void ComeAnew() => cameAt = Clock.SinceStart;

    /// <summary>Whether the player may now use this button by a key that does the same.</summary>
    public bool IsMeantByKey => Answers;

    /// <summary>Whether a click on this button would be answered now.</summary>
    internal bool IsNoticed => IsMeant(ClickSeries.At(Owner.WorldCenter));

    private protected override bool Answers => IsMeant(ClickSeries.Current);

    bool IsMeant(ClickSeries clicks)
    {
        if (Stake == Stake.Nothing) return true;
        bool hasAnswered = clicks.Answered == Owner;
        if (App.IsComingBack || clicks.HasTaken && !(hasAnswered && Stake == Stake.EachTime)) return false;
        double now = Clock.SinceStart, since = hasAnswered ? cameAt : Math.Max(cameAt, clicks.AnsweredAt);
        bool isSeen = Stake == Stake.EachTime ? clicks.Began >= since : clicks.Began >= since + Notice && now >= since + Sight;
        return isSeen || now >= Math.Max(since, clicks.Began) + Insistence;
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
        ComeAnew();
    }
}
