namespace Zephra;

/// <summary>Something that the player may take into a level before it begins: extra balls of a kind, or none of those.</summary>
public sealed class ReadyBooster(string name, string picture, string title, string effect, int price, BallType? ball = null,
    int value = 0)
{
    public const string BubbleBall = "bubbleball", FlameBall = "flameball", TrioBall = "trioball", RemoveGhost = "removeghost",
        Add5Ball = "add5ball";

    readonly PerPlayer<bool> isUse = new();

    /// <summary>The booster's name in the wallet.</summary>
    public string Name => name;
    public string Picture => picture;

    /// <summary>What the player calls it.</summary>
    public string Title => title;

    /// <summary>What it does, in his words.</summary>
    public string Effect => effect;

    /// <summary>In coins.</summary>
    public int Price => price;

    /// <summary>The kind of its balls, and how many they are.</summary>
    public BallType? Ball => ball;
    public int Value => value;

    /// <summary>Chosen for the coming level.</summary>
    public bool IsUse { get => isUse.Value; set => isUse.Value = value; }

    /// <summary>The booster costs nothing but a video.</summary>
    public bool IsRewardItem => price < 1;

    public bool IsOpen => ReadyBoosterManager.AreOpen(GameMode.Current);
    public bool IsOwned => Wallet.Owns(name);
}
