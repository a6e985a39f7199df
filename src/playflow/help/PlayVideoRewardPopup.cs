namespace Zephra;

/// <summary>
/// Offers a rocket or a laser to a player who keeps losing the same level, in return for watching a video. Answers with the name of the
/// item, which the caller gives to the player.
/// </summary>
public sealed class PlayVideoRewardPopup : BasePopupHandler<string>
{
    const string Rocket = "rocket", Laser = "laser";
    const float CardTop = 338;

    /// <summary>After this many losses in a row a rocket is offered.</summary>
    const int RocketLosses = 2;

    /// <summary>After this many losses in a row, and after each multiple of them, a laser is offered.</summary>
    const int LaserLosses = 3;

    /// <summary>The number of offers that the player may decline. After that there are none until the next start of the game.</summary>
    const int MaxOffers = 3;

    static readonly PerPlayer<int> showCount = new();

    readonly Label title, explanation;
    readonly Picture picture;
    readonly SceneObject rocket, laser;
    readonly VideoOffer video = new("AfterFailedItemPopup");
    string itemName = Laser;

    public PlayVideoRewardPopup()
    {
        var body = Look.Popup(this);
        Celebration.Rays(body, 320, 206, 1024);
        body.Sparks((188, 142, 29), (448, 236, 26), (214, 268, 19), (424, 108, 19));
        title = body.Card(CardTop, 458, "");
        body.CloseButton(CardTop, _ => Answer());
        picture = body.Picture("img_reward_rocket", 195, 75, 250, 250);
        var strip = body.Put(new("strip") { new DarkFrame() }, 96, 424, 448, 128);
        rocket = RocketSteps(strip);
        laser = LaserSteps(strip);
        explanation = body.Text("", 84, 562, 472, 48, 22);
        explanation.Color = Tone.SecondText;
        var claim = body.VideoButton("btnClaim", "FREE", 146, 636, 348, 120, 45, _ => Press(() => Claim().Forget()), Tone.Leaf).Owner;
        claim.Add(new PuddingAnimation2 { Rest = 1.5f, Shine = claim.Picture("fx_spark", 288, -14, 64, 64).Owner });
    }

    /// <summary>Builds three pictures: a block, the same block as a firecracker, and the empty place after it.</summary>
    static SceneObject RocketSteps(SceneObject strip)
    {
        var steps = strip.Put(new(Rocket), 0, 0, strip.Width, strip.Height);
        steps.Picture("obj_brick_6", 37, 32, 85, 64).Owner.Text("", 0, 8, 85, 40, 35, Tone.Vermilion).Text = "96";
        steps.Picture("ic_next", 130, 42, 43, 43);
        steps.Picture("brick_ firecracker_brick", 181, 32, 85, 64);
        steps.Picture("brick_firecracker", 204, 33, 41, 57).Owner.Rotation = -60;
        steps.Picture("ic_next", 274, 42, 43, 43);
        steps.Picture("fx_spark", 331, 25, 74, 74);
        Shard(332, 38, 20, -20, Tone.Pink);
        Shard(368, 19, 16, -10, Tone.Lemon);
        Shard(404, 32, 22, -70, Tone.Lemon);
        Shard(414, 88, 18, -140, Tone.Azure);
        Shard(374, 107, 16, 40, Tone.Pink);
        Shard(328, 92, 18, 160, Tone.Emerald);
        return steps;

        void Shard(float x, float y, float size, float angle, Tone tone)
        {
            var shard = steps.Picture("fx_shard", x - size / 2, y - size / 2, size, size);
            shard.Color = tone.Base;
            shard.Owner.Rotation = angle;
        }
    }

    /// <summary>Builds the pictures of the laser balls and of the row and column that they hit.</summary>
    static SceneObject LaserSteps(SceneObject strip)
    {
        var steps = strip.Put(new(Laser), 0, 0, strip.Width, strip.Height);
        for (int i = 0; i < LaserBallHandler.VideoBalls; i++) steps.Picture("obj_ball_laser", 40 + 34 * i, 44, 40, 40);
        steps.Picture("ic_next", 234, 42, 43, 43);
        steps.Picture("icon_crosslaser", 304, 14, 100, 100);
        return steps;
    }

    /// <summary>Whether the offer is due: after the second loss in a row, and after every third.</summary>
    public static bool IsShowPopup() => showCount.Value < MaxOffers && !PurchaseManager.IsPurchaseToday() && Offered != null;

    static string? Offered => FailRush.ContinueFailCount switch
    {
        RocketLosses => Rocket,
        > 0 and var losses when losses % LaserLosses == 0 => Laser,
        _ => null,
    };

    public static Task<string?> Open() => Open<PlayVideoRewardPopup>();

    /// <summary>The board stays visible, since the item is for the level on it.</summary>
    public override bool KeepsView => true;

    protected override void Fill(object? param)
    {
        itemName = Offered ?? itemName;
        bool isRocket = itemName == Rocket;
        rocket.Active = isRocket;
        laser.Active = !isRocket;
        picture.Name = isRocket ? "img_reward_rocket" : "img_reward_crosslaser";
        title.Say(isRocket ? "FREE ROCKET" : "FREE LASER");
        explanation.Say(isRocket ? "It turns a brick into a firecracker" : "Its balls hit whole rows and columns");
        showCount.Value++;
        video.Expose(itemName, nameof(COFFREY_WHERE.playvideoreward), how: How.EVENT_EXPOSURE);
    }

    public override void OnWillLeave()
    {
        base.OnWillLeave();
        video.End();
    }

    async Task Claim()
    {
        if (await video.Watch(itemName) != Video.Result.COMPLETE_SHOW) return;
        showCount.Value = 0;
        ClosePopup(itemName);
    }
}
