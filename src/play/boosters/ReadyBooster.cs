namespace Zephra;

/// Something that the player may take into a level before it begins: extra balls of a kind, or none of those.
public sealed class ReadyBooster(string name, string picture, int price, BallType? ball = null, int value = 0)
{
    /// The main level, from 1, that opens them all.
    public const int OpenLevel = 20;

    /// The booster's name in the wallet.
    public string Name => name;
    public string Picture => picture;

    /// In coins.
    public int Price => price;

    /// The kind of its balls, and how many they are.
    public BallType? Ball => ball;
    public int Value => value;

    /// Chosen for the coming level, or for the one that is played.
    public bool IsUse { get; set; }

    /// The booster costs nothing but a video.
    public bool IsRewardItem => price < 1;

    public bool IsOwned => Wallet.Owns(name);

    public static bool IsOpen => !GameMode.Current.IsMain || ReadyBoosterManager.CanHaveBoosterLevel;
}
