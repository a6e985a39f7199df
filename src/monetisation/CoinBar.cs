using System.Numerics;

namespace Zephra;

/// <summary>
/// The counter of the player's rubies on a screen. It doesn't follow the wallet by itself, so that rubies can arrive one by one.
/// </summary>
public sealed class CoinBar : Component
{
    const float IntervalSeconds = 0.2f, RestSeconds = 0.5f;

    readonly Label textCoin;

    /// <summary>The icon to which rubies fly.</summary>
    readonly SceneObject tsIcon;

    /// <summary>The number that is shown.</summary>
    int coinCount;

    /// <summary>Rubies that the player has already, but that haven't flown to the counter yet.</summary>
    int missing;

    static CoinBar() => PlayerState.Forgotten += DrawAllCoinInstantly;

    /// <summary>Takes over a counter that is already on a screen.</summary>
    public CoinBar(Label counter)
    {
        textCoin = counter;
        var pill = counter.Owner.Parent!;
        tsIcon = pill.Find("icon_ruby")!;
        plusIcon = pill.Find("btnPlus");
        pill.Add(this);
    }

    /// <summary>The plus that leads to the shop.</summary>
    public SceneObject? plusIcon { get; }

    /// <summary>Shows or hides the plus. Without it, the number is in the middle of the whole counter.</summary>
    public void ShowPlus(bool isOn)
    {
        if (plusIcon!.Active == isOn) return;
        plusIcon.Active = isOn;
        float wider = isOn ? -Gauges.PlusRoom : Gauges.PlusRoom;
        textCoin.Owner.Width += wider;
        textCoin.Owner.Offset += new Vector2(wider / 2, 0);
    }

    static event Action? onCoinChange;

    protected override void OnEnabled()
    {
        onCoinChange += Draw;
        Init();
    }

    protected override void OnDisabled() => onCoinChange -= Draw;

    public void Init() => InitWithout(0);

    /// <summary>Shows the number of rubies without those that have yet to fly to the counter.</summary>
    public void InitWithout(int coins)
    {
        missing = coins;
        Draw();
    }

    void Draw() => textCoin.SetNumber(coinCount = Wallet.GetItemCount("coin") - missing);

    public static void DrawAllCoinInstantly() => onCoinChange.Call();

    /// <summary>
    /// Lets rubies fly here from a position in the world. They have to be in the wallet already. Completes a moment after the last one has
    /// arrived.
    /// </summary>
    public async Task DrawCoinWithEffect(Vector2 startPos, int flyingRubyCount = 5)
    {
        using var _ = ScreenMultiLock.Lock();
        int before = coinCount, each = (int)MathF.Floor((Wallet.GetItemCount("coin") - before) / (float)Math.Max(1, flyingRubyCount));
        var last = Task.CompletedTask;
        for (int i = 1; i <= flyingRubyCount; i++)
        {
            int count = before + i * each;
            last = Receive(startPos, () => textCoin.SetNumber(count), (i - 1) * IntervalSeconds);
        }
        await last;
        missing = 0;
        DrawAllCoinInstantly();
        await After.Seconds(RestSeconds);
    }

    /// <summary>Lets one ruby fly here from a position in the world, and counts it when it has arrived.</summary>
    public async Task Receive(Vector2 startPos, Action countIt, float delay = 0)
    {
        await Pool.GetItem<RubyItem>(nameof(RubyItem)).StartMove(startPos, tsIcon.WorldPosition, delay);
        if (IsDestroyed) return;
        countIt();
        _ = Owner.PunchScale(-0.15f, 0.2f);
    }
}
