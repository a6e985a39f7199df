using System.Numerics;

namespace Zephra;

/// <summary>The player's coins on a screen. It follows the wallet only when it's told, so that coins can arrive one by one.</summary>
public sealed class CoinBar : Component
{
    const float Interval = 0.2f, RestSeconds = 0.5f;

    readonly Label textCoin;

    /// <summary>Where coins arrive.</summary>
    readonly SceneObject tsIcon;

    /// <summary>The number that was drawn last.</summary>
    int coinCount;

    /// <summary>Coins that are the player's already, but are still to fly here.</summary>
    int missing;

    /// <summary>Takes over a counter that is on its screen already.</summary>
    public CoinBar(Label counter)
    {
        textCoin = counter;
        var pill = counter.Owner.Parent!;
        tsIcon = pill.Find("icon_ruby")!;
        plusIcon = pill.Find("btnPlus");
        pill.Add(this);
    }

    /// <summary>Leads to the shop.</summary>
    public SceneObject? plusIcon { get; }

    static event Action? onCoinChange;

    protected override void OnEnabled()
    {
        onCoinChange += Draw;
        Init();
    }

    protected override void OnDisabled() => onCoinChange -= Draw;

    public void Init() => InitWithout(0);

    /// <summary>So many are still to fly here.</summary>
    public void InitWithout(int coins)
    {
        missing = coins;
        Draw();
    }

    void Draw() => textCoin.SetNumber(coinCount = Wallet.GetItemCount("coin") - missing);

    public static void DrawAllCoinInstantly() => onCoinChange?.Invoke();

    /// <summary>
    /// Coins that the wallet has already fly here from a place in the world. Ends a moment after the last one has landed.
    /// </summary>
    public async Task DrawCoinWithEffect(Vector2 startPos, int flyingRubyCount = 5)
    {
        using var _ = ScreenMultiLock.Lock();
        int before = coinCount, each = (int)MathF.Floor((Wallet.GetItemCount("coin") - before) / (float)Math.Max(1, flyingRubyCount));
        var last = Task.CompletedTask;
        for (int i = 1; i <= flyingRubyCount; i++)
        {
            int count = before + i * each;
            last = Receive(startPos, () => textCoin.SetNumber(count), (i - 1) * Interval);
        }
        await last;
        missing = 0;
        DrawAllCoinInstantly();
        await After.Seconds(RestSeconds);
    }

    /// <summary>One coin flies here from a place in the world, and is counted when it has landed.</summary>
    public async Task Receive(Vector2 startPos, Action countIt, float delay = 0)
    {
        await Pool.GetItem<RubyItem>(nameof(RubyItem)).StartMove(startPos, tsIcon.WorldPosition, delay);
        if (IsDestroyed) return;
        countIt();
        _ = Owner.PunchScale(-0.15f, 0.2f);
    }
}
