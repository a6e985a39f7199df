using System.Numerics;
using SkiaSharp;

namespace Zephra;

/// <summary>The chest of a stage. It's small on the board until the player reaches it. Then it comes to the front and opens.</summary>
public sealed class RewardObject : Component
{
    const float Small = 0.5f;

    /// <summary>Where the chest opens, in canvas units from the middle of the screen; y points up.</summary>
    static readonly Vector2 front = new(0, -120);

    /// <summary>Where the rewards come to rest, in canvas units from the middle of the screen; y points up.</summary>
    static readonly Vector2[] fan = [new(-180, 266), new(-63, 343), new(73, 338), new(175, 272), new(0, 190)];

    static readonly Vector2 hinge = new(83, 31);

    readonly Curtain curtain = new();
    readonly SceneObject title, glow, claim;
    readonly EventChest chest;
    readonly EventPrize[] prizes;

    public RewardObject(SceneObject page, Action<SceneObject> claimed)
    {
        page.Put(new("reward") { this }, 0, 0, Canvas.Width, Canvas.Height);
        Owner.Add(new SceneObject("curtain", Canvas.Width, Canvas.Height) { curtain });
        var place = Owner.Put(new("place"), Canvas.Width / 2, Canvas.Height / 2, 0, 0);
        glow = place.Picture("fx_glow", -150, -150, 300, 300).Owner;
        chest = new(place, 0, 0);
        prizes = [.. fan.Select(_ => new EventPrize(Owner))];
        title = Owner.Text("EVENT REWARD", 40, 108, 560, 70, 45, Tone.Gold).Owner;
        claim = Owner.MainButton("btnClaim", "CLAIM", 978, claimed).Owner;
    }

    SceneObject Place => chest.Owner.Parent!;

    public void Init(StagePath path)
    {
        curtain.Owner.Active = title.Active = claim.Active = false;
        curtain.Color = SKColors.Transparent;
        foreach (var prize in prizes) prize.Hide();
        Place.Active = true;
        Place.Position = path.Chest;
        Place.Scale = new(Small);
        glow.Active = path.IsChestGlowing;
        chest.Show("img_adventure_chest_bottom", "img_adventure_chest_top", hinge, rim: hinge.Y);
    }

    public async Task Open(IReadOnlyList<RewardInfo> rewards)
    {
        curtain.Owner.Active = true;
        await curtain.ColorTo(SKColors.Black.WithAlpha(179), 0.2f);
        glow.Active = false;
        await chest.Rock();
        _ = Place.MoveTo(front, 0.5f).Ease(Ease.OutCubic);
        await Place.ScaleTo(1, 0.5f).Ease(Ease.OutCubic);
        await After.Seconds(0.1);
        KzSoundHelper.Play("weekend_reward");
        await chest.Open();
        for (int i = 0; i < fan.Length; i++)
            prizes[i].Fly(rewards[i].SmallPicture, $"{rewards[i].count}", front, fan[i], 1, i * 0.1f);
        await After.Seconds(0.7);
        title.Active = claim.Active = true;
    }

    public void Close()
    {
        curtain.Owner.Active = title.Active = claim.Active = Place.Active = false;
        foreach (var prize in prizes) prize.Hide();
    }
}
