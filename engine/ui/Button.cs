namespace Zephra.Engine;

public class Button(Action<SceneObject>? tapped = null) : Control
{
    /// <summary>In seconds: who begins to click sooner after a price has come meant what was there before.</summary>
    const double Notice = 0.45;

    /// <summary>In seconds: so long a price has been there, or on its way in, until a click is answered.</summary>
    const double Sight = 1;

    /// <summary>In seconds: who still clicks then means what is there now.</summary>
    const double Insistence = 2;

    /// <summary>In seconds since the program's start.</summary>
    double cameAt;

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
            ComeAnew();
        }
    }

    /// <summary>From now on it takes something else: clicks that were for the last one don't mean this.</summary>
    public void ComeAnew() => cameAt = Clock.SinceStart;

    /// <summary>For a key that does the same as this button: the player means it, as if he had clicked here.</summary>
    public bool IsMeantByKey => Answers;

    /// <summary>Who clicks now means this button.</summary>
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
