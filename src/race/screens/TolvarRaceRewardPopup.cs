/*
 * Builds the whole scene in Fill, then lets OpenChest run on its own: the medal grows, gives way
 * to the open chest, and ShowPrizes sends the prizes to their places. Taps and the escape key both
 * end in OnClickClaim, which ignores them until OpenChest has set isOpen. The first accepted tap
 * starts ClaimAsync, which asks for confirmation of the race that Fill stored and closes the popup
 * whatever the outcome.
 */
using System.Numerics;
using SkiaSharp;

namespace Zephra;

/// <summary>
/// Shows the reward of a race: first the medal, then a chest that opens. A tap anywhere then claims the reward, and closes the popup with
/// the answer true.
/// </summary>
public sealed class TolvarRaceRewardPopup : RacePopup<bool>
{
    const float MiddleX = 320, ChestY = 715, ChestSide = 294, LargeIcon = 121, SmallIcon = 107, CountDrop = 70;

    /// <summary>How long the medal is shown before the chest opens.</summary>
    const double MedalSeconds = 0.6;

    /// <summary>The time from the opening of the chest until the player can claim the reward.</summary>
    const double OpenSeconds = 0.8;

    const double ClaimTimeoutSeconds = 10;

    const float FlightSeconds = 0.35f, FlightIntervalSeconds = 0.08f;

    /// <summary>The order in which the items of a reward are shown, from the left: usually, for three items, and for two.</summary>
    static readonly string[] all = ["doubleball", "laser", "hammer", "coin", "thunder"],
        three = ["coin", "hammer", "thunder"], two = ["doubleball", "thunder"];

    /// <summary>
    /// Centres of the prizes in the popup's layout, where Y grows downwards. ShowPrizes flips the
    /// sign of Y for the flight.
    /// </summary>
    static readonly Vector2[] fivePlaces = [new(92, 480), new(186, 330), new(320, 264), new(454, 330), new(548, 480)],
        threePlaces = [new(146, 420), new(320, 316), new(494, 420)], twoPlaces = [new(206, 380), new(434, 380)], onePlace = [new(320, 316)];

    readonly SceneObject body;
    LeaderboardData race = LeaderboardData.None;
    SceneObject hint = null!;
    /// <summary>
    /// isOpen turns true at the end of OpenChest. isClaimed turns true at the first accepted tap
    /// and stays so, which keeps a claim from starting twice.
    /// </summary>
    bool isOpen, isClaimed;

    public TolvarRaceRewardPopup() => body = Look.Popup(this, _ => OnClickClaim());

    protected override string? EnterSound => null;

    public static Task<bool> Open(TolvarRaceData data) => Open<TolvarRaceRewardPopup>(data);

    protected override void Fill(object? param)
    {
        // Data without a reward is handed to Needed as null, just like a parameter of the wrong
        // type. The player must have an entry in the race, as Mine is used unchecked below.
        race = Needed<TolvarRaceData>(param is TolvarRaceData { HasReward: true } ? param : null).LeaderboardData;
        TolvarRaceHelper.PlayRewardSound();
        // Ranks beyond Medal.Count share the chest of the last one.
        int rank = race.Mine!.Rank, chestRank = Math.Min(rank, Medal.Count);
        var rays = body.Put(new("rays"), 0, 0, 0, 0);
        Celebration.Rays(rays, MiddleX, 640, 1382);
        var celebration = new Celebration(body, MiddleX, 640, 1382, confetti: 50);
        celebration.Show(false);
        body.Picture("ui_ribbon_gold", 72, 84, 496, 96);
        body.Text("", 136, 92, 368, 56, 35, Tone.Gold).Say(new("You finished {0}!", TolvarRaceHelper.RankToString(rank)));
        body.Picture("img_cloud", 95, 757, 238, 119);
        body.Picture("img_cloud", 300, 747, 259, 130);
        var light = body.Picture("fx_glow", 115, 475, 410, 410);
        light.Color = SKColors.White.WithAlpha(0);
        var prizes = body.Put(new("prizes"), 0, 0, 0, 0);
        var chest = body.Put(new("chest"), MiddleX - ChestSide / 2, ChestY - ChestSide / 2, ChestSide, ChestSide);
        chest.Picture($"chest_bottom_spacerace{chestRank}", 0, 0, ChestSide, ChestSide);
        var lid = chest.Picture($"chest_top_spacerace{chestRank}", 0, 0, ChestSide, ChestSide);
        body.Picture("img_cloud", 273, 797, 238, 119);
        body.Picture("img_cloud", 132, 797, 259, 130);
        var medal = body.Picture($"space_race_img_medal_{rank}", 212, 263, 216, 227).Owner;
        hint = body.Text("TAP TO CLAIM", 120, 962, 400, 56, 33, Tone.Ink).Owner;
        hint.Active = false;
        OpenChest().Forget();

        async Task OpenChest()
        {
            medal.Scale = default;
            // Growing takes 0.2 + 0.4 seconds; with MedalSeconds the chest opens after about 1.2
            // seconds, and a claim is possible after about 2.
            await medal.ScaleTo(1, 0.4f).Ease(Ease.OutBack).After(0.2f).Done(Leaving);
            await After.Seconds(MedalSeconds, Leaving);
            _ = medal.ScaleTo(0, 0.2f).Ease(Ease.InBack);
            lid.Name = $"chest_top_open_spacerace{chestRank}";
            // Moves the open lid before the chest's bottom in the order of siblings.
            lid.Owner.SiblingIndex = 0;
            rays.Active = false;
            _ = light.AlphaTo(1, 0.2f);
            celebration.Show(true);
            ShowPrizes(prizes);
            await After.Seconds(OpenSeconds, Leaving);
            hint.Active = isOpen = true;
        }
    }

    void ShowPrizes(SceneObject on)
    {
        // Four items use the first four of the five places; beyond five, Take drops the rest.
        var (order, places) = race.Reward.Count switch
        {
            1 => (all, onePlace), 2 => (two, twoPlaces), 3 => (three, threePlaces), _ => (all, fivePlaces),
        };
        float side = places == fivePlaces ? SmallIcon : LargeIcon;
        // IndexOf gives -1 for an item that isn't in the order, so it comes first: of coin and
        // thunder, coin goes left, as `two` lacks it.
        var goods = race.Reward.Where(item => TolvarRaceHelper.GetRewardSprite(item.Key) != null)
            .OrderBy(item => Array.IndexOf(order, item.Key));
        foreach (var (i, (id, count)) in goods.Take(places.Length).Index())
        {
            // The prize has no size, so its parts are centred on its origin by negative offsets
            // and it scales around its middle.
            var prize = on.Put(new("prize"), MiddleX, ChestY - 60, 0, 0);
            prize.Picture("fx_glow", -96, -96, 192, 192).Color = SKColors.White.WithAlpha(128);
            float height = id == "coin" ? side * 0.84f : side;
            prize.Picture(TolvarRaceHelper.GetRewardSprite(id)!, -side / 2, -height / 2, side, height);
            prize.Text("", -70, CountDrop - 24, 140, 48, 31, Tone.Ink).SetNumber(count);
            prize.Scale = default;
            // The fifth prize starts after 0.32 seconds and lands at 0.67, before OpenSeconds has
            // passed.
            prize.ScaleTo(1, FlightSeconds).Ease(Ease.OutBack).After(i * FlightIntervalSeconds);
            prize.OffsetTo(places[i] with { Y = -places[i].Y }, FlightSeconds).Ease(Ease.OutQuad).After(i * FlightIntervalSeconds);
        }
    }

    public override void OnEscape() => OnClickClaim();

    void OnClickClaim()
    {
        if (!isOpen || isClaimed || !CanPress) return;
        isClaimed = true;
        TolvarRaceHelper.PlayButtonSound();
        ClaimAsync().Forget();
    }

    async Task ClaimAsync()
    {
        hint.Active = false;
        bool isConfirmed;
        // The lock is released as soon as the wait ends, so it no longer holds when the message or
        // the closing follows.
        using (ScreenLock.Lock(true)) isConfirmed = await TolvarRaceHelper.InTime(TolvarRaceHelper.ConfirmAsync(race), ClaimTimeoutSeconds);
        bool mustChoose = !isConfirmed && MirraneHelper.IsChoiceDue; // once this popup is closed, the player is asked which save goes on
        if (!isConfirmed && !mustChoose) MessageBoxAnim.Show("You need an Internet\n connection to claim reward");
        // The answer is false only if a choice of saves is due; a failed confirmation without one
        // still answers true.
        ClosePopup(!mustChoose);
    }
}
