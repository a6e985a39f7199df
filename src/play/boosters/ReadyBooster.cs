namespace Zephra;

/// <summary>A booster, which the player chooses before a level. Most bring extra balls of some type.</summary>
public sealed class ReadyBooster(string name, string picture, string title, string effect, int price, BallType? ball = null,
    int value = 0)
{
    public const string BubbleBall = "bubbleball", FlameBall = "flameball", TrioBall = "trioball", RemoveGhost = "removeghost",
        Add5Ball = "add5ball";

    readonly PerRun<bool> isUse = new();

    /// <summary>The booster's id in the wallet.</summary>
    public string Name => name;
    public string Picture => picture;

    /// <summary>The name that the player sees.</summary>
    public string Title => title;

    /// <summary>The description that the player sees.</summary>
    public string Effect => effect;

    /// <summary>The price in rubies.</summary>
    public int Price => price;

    /// <summary>The type and the number of its balls, or null if it brings none.</summary>
    public BallType? Ball => ball;
    public int Value => value;

    /// <summary>Whether the player has chosen the booster. It stays chosen during the level.</summary>
    public bool IsUse { get => isUse.Value; set => isUse.Value = value; }

    /// <summary>Whether the booster is free for watching a video.</summary>
    public bool IsRewardItem => price < 1;

    public bool IsOpen => ReadyBoosterManager.AreOpen(GameMode.Current);
    public bool IsOwned => Wallet.Owns(name);
}
