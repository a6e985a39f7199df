namespace Zephra.Engine;

public class Button(Action<SceneObject>? tapped = null) : Control
{
    /// <summary>In seconds: a player who begins to click sooner after a price has appeared means what was there before.</summary>
    const double Notice = 0.45;

    /// <summary>In seconds: a price must have been visible, or on its way in, for this long before a click is answered.</summary>
    const double Sight = 1;

    /// <summary>In seconds: a player who still clicks after this time means what is there now.</summary>
    const double Insistence = 2;

    /// <summary>When the button appeared or began to take something else, in seconds since the program's start.</summary>
    double cameAt;

    /// <summary>Called with the button's object. Add listeners with +=, replace all with =, remove all with null.</summary>
    public Action<SceneObject>? Tapped { get; set; } = tapped;

    /// <summary>
    /// What a click takes from the player. Buttons that take nothing always answer; all others only answer a player who means them.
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

    /// <summary>Called when the button takes something else from now on: clicks that were meant for the last offer don't count.</summary>
    public void ComeAnew() => cameAt = Clock.SinceStart;

    /// <summary>For keys that do the same as this button: whether the player means it, as if he had clicked here.</summary>
    public bool IsMeantByKey => Answers;

    /// <summary>Whether a click on this button would count as meant for it now.</summary>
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
