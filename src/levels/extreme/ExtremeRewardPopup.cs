/*
 * Plays the reward scene in a fixed order: the chest grows, opens and throws out the prizes, then
 * the claim button appears. Fill starts ShowReward without waiting for it, and ShowReward first
 * resets everything that the constructor built. A press on the button runs OnClickClaim, which
 * sends the coins to the counter and closes the popup.
 */
using System.Numerics;

namespace Zephra;

/// <summary>Shows the rewards of a cleared extreme level. They're granted already; here the rubies only fly to the counter.</summary>
public sealed class ExtremeRewardPopup : BasePopupHandler
{
    const float ArrivalSeconds = 0.3f, JumpSeconds = 0.3f, JumpPauseSeconds = 0.1f, ClaimPauseSeconds = 1;

    /// <summary>Centres and sizes of the rewards in canvas units. The first one is in the middle.</summary>
    static readonly (float X, float Y, float Size)[] places = [(320, 342, 192), (134, 464, 129), (506, 464, 129)];
    /// <summary>
    /// Where the prizes start, close to the middle of the chest, which is at 154 + 333 / 2 = 320.5
    /// across and 534 + 333 / 2 = 700.5 down.
    /// </summary>
    static readonly Vector2 origin = new(320, 680);

    readonly Celebration celebration;
    readonly SceneObject goClaimButton, tsReward;
    readonly ExtremeChest chest;
    readonly SceneObject[] prizes;
    readonly CoinBar coinBar;

    public ExtremeRewardPopup()
    {
        var body = Look.Popup(this);
        celebration = new Celebration(body, 320, 560, 1382)
            .Sparks((200, 330, 29), (442, 316, 26), (76, 380, 22), (566, 374, 26), (320, 240, 19));
        body.Text("EXTREME REWARD!", 40, 140, 560, 84, 50, Tone.Gold).Color = Tone.Gold.Base;
        tsReward = body.Put(new("reward"), 0, 0, Canvas.Width, Canvas.Height);
        tsReward.Picture("fx_glow", 115, 455, 410, 410);
        chest = new(tsReward, 154, 534, 333);
        prizes = [.. ExtremeLevelManager.ExtremeRewardInfos.Select((reward, i) => Prize(body, reward, places[i]))];
        coinBar = new(body.Counter("icon_ruby", 436, 28));
        goClaimButton = body.LoneButton("btnClaim", "CLAIM", 900, _ => Press(() => OnClickClaim().Forget()));
    }

    static SceneObject Prize(SceneObject body, RewardInfo reward, (float X, float Y, float Size) place)
    {
        var (x, y, size) = place;
        var prize = body.Put(new(reward.itemId), x - size / 2, y - size / 2, size, size);
        prize.Picture("fx_glow", -size * 0.4f, -size * 0.4f, size * 1.8f, size * 1.8f).Color = new(0x80FFFFFF);
        // Created without a size, because the height depends on the sprite's proportions, which
        // are known only once it's there. A sprite of 200 x 100 in a size of 192 becomes 96 high
        // and is put 48 down, in the middle.
        var picture = prize.Picture(reward.LargePicture, 0, 0, 0, 0);
        var native = picture.Sprite!.Native;
        float height = size * native.Y / native.X;
        prize.Put(picture.Owner, 0, (size - height) / 2, size, height);
        prize.Text("", 0, size / 2 + 52, size, 70, 46, Tone.Ink).Text = $"{reward.count}";
        return prize;
    }

    public static Task Open() => Open<ExtremeRewardPopup>();

    protected override void Fill(object? param) => ShowReward().Forget();

    protected override string? EnterSound => null;
    protected override string? LeaveSound => null;

    /// <summary>Escape does nothing: the player should see the reward.</summary>
    public override void OnEscape() { }

    async Task ShowReward()
    {
        // The reward is in the wallet already, so its coins are left out here until OnClickClaim
        // lets them fly in.
        coinBar.InitWithout(ExtremeLevelManager.RewardCoins);
        goClaimButton.Active = chest.IsOpen = false;
        celebration.Show(false);
        // A scale of zero hides the prizes until Jump lets them grow.
        foreach (var prize in prizes) prize.Scale = default;
        tsReward.Scale = new(0.4f);
        await new Sequence().Append(tsReward.ScaleTo(0.85f, ArrivalSeconds)).Append(tsReward.ScaleTo(1, ArrivalSeconds))
            .Wait(0.1f).On(tsReward);

        KzSoundHelper.Play("reward");
        chest.IsOpen = true;
        celebration.Show(true);
        // The jumps aren't awaited and overlap: three prizes start after 0, 0.1 and 0.2 seconds.
        // The last lands after 0.5, before the button appears at 1.
        for (int i = 0; i < prizes.Length; i++) Jump(prizes[i], i * JumpPauseSeconds);
        await After.Seconds(ClaimPauseSeconds, Leaving);
        goClaimButton.Active = true;
    }

    static void Jump(SceneObject prize, float delay)
    {
        // The target must be read before the prize is moved to the chest. Offsets count y upwards,
        // unlike the canvas, hence the minus.
        var place = prize.Offset;
        prize.Offset = new(origin.X, -origin.Y);
        prize.OffsetTo(place, JumpSeconds).Ease(Ease.OutBack).After(delay);
        prize.ScaleTo(1, JumpSeconds).After(delay);
    }

    async Task OnClickClaim()
    {
        // Starts at the first prize, so the coins must stay first in ExtremeRewardInfos. The popup
        // closes only after this has finished.
        await coinBar.DrawCoinWithEffect(prizes[0].WorldPosition);
        ClosePopup();
    }
}
