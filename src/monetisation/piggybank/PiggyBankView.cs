using System.Numerics;
using SkiaSharp;

namespace Zephra;

/// <summary>
/// The picture of the piggy bank. The bank smiles when it has enough rubies for the player to buy them. When it's full, more rubies lie
/// around it.
/// </summary>
public sealed class PiggyBankView : Component
{
    const float Width = 246, Height = 242;

    /// <summary>The height of the picture's transparent edge below the ground, in canvas units.</summary>
    const float Feet = 9;

    /// <summary>
    /// The distance between the bank and the rubies beside it if the bank stands on a cloud, in relation to the distance on the ground.
    /// </summary>
    const float OnCloud = 0.82f;

    /// <summary>The stars above a full bank: their centres relative to the ground below the bank, and their sizes.</summary>
    static readonly (float X, float Y, float Size)[] sparks = [(-106, -253, 22), (150, -191, 29), (206, -125, 22), (-206, -104, 19)];

    readonly SceneObject light, goldenLight, fullLight;
    readonly Picture bank;

    /// <summary>Puts the bank into the middle of the screen, on the ground or on a cloud.</summary>
    public PiggyBankView(SceneObject on, float ground, float scale = 1, bool hasCloud = false)
    {
        light = Light(Tone.Pink.Base, new(0xFFFFD0E4), hasRays: false);
        goldenLight = Light(new(0xFFFF7A3C), new(0xFFFFC45A), hasRays: false);
        fullLight = Light(new(0xFFE078BE), new(0xFFFFD2A0), hasRays: true);
        foreach (var (x, y, size) in sparks) fullLight.Sparks((Canvas.Width / 2 + x * scale, ground + y * scale, size));
        if (hasCloud) on.Picture("img_cloud", 17, ground - 192, 594, 297);
        on.Put(new("bank") { this }, Canvas.Width / 2, ground, 0, 0).Scale = new(scale);
        float spread = hasCloud ? OnCloud : 1;
        Hoards = [Pile("img_piggybank_hoard", -148 * spread, 176 * spread), Pile("img_piggybank_hoard", 148 * spread, 176 * spread)];
        bank = Owner.Picture("img_piggybank_basic", -Width / 2, Feet - Height, Width, Height);
        Heaps = [Pile("img_piggybank_heap", -88, 110), Pile("img_piggybank_heap", 88, 110)];

        SceneObject Light(SKColor glow, SKColor rays, bool hasRays)
        {
            var light = on.Put(new("light"), 0, 0, Canvas.Width, Canvas.Height);
            light.Light(glow, rays, ground - 112 * scale, 0.7f + 0.3f * scale, hasRays);
            return light;
        }

        SceneObject Pile(string sprite, float x, float width)
        {
            var pile = Owner.Picture(sprite, x, 0, 0, 0);
            pile.FitSize(width / pile.Sprite!.Native.X);
            pile.Owner.Pivot = new(0.5f, 0);
            return pile.Owner;
        }
    }

    public SceneObject Bank => bank.Owner;

    /// <summary>Where rubies drop in and fly out, in the world.</summary>
    public Vector2 Slot => Bank.WorldCenter + new Vector2(0.32f, 0.7f);

    public SceneObject[] Hoards { get; }
    public SceneObject[] Heaps { get; }

    public void Show(int coins)
    {
        bool isOpen = coins >= PiggyBankManager.MinCoin, isFull = coins >= PiggyBankManager.MaxCoin;
        bank.Name = $"img_{(PiggyBankManager.IsGoldenPiggy ? "premiumpiggybank" : "piggybank")}_{(isOpen ? "smile" : "basic")}";
        foreach (var heap in Heaps) heap.Active = isOpen;
        foreach (var hoard in Hoards) hoard.Active = isFull;
        bool isGolden = PiggyBankManager.IsGoldenPiggy;
        (light.Active, goldenLight.Active, fullLight.Active) = (!isFull && !isGolden, !isFull && isGolden, isFull);
    }
}
