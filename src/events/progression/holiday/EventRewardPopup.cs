using System.Numerics;
using SkiaSharp;

namespace Zephra;

/// <summary>A reward in an event's levels. Its chest opens by itself, and the player takes what is in it.</summary>
public sealed class EventRewardPopup : BasePopupHandler
{
    const float ChestScale = 1.2f, ArrivalSeconds = 0.5f, ClaimPauseSeconds = 1;

    /// <summary>For each number of rewards, where they come to rest, in canvas units from the middle of the screen; y points up.</summary>
    static readonly Dictionary<int, Vector2[]> places = new()
    {
        [3] = [new(-150, 204), new(0, 276), new(150, 204)],
        [4] = [new(-196, 196), new(-68, 276), new(68, 276), new(226, 212)],
        [5] = [new(-240, 240), new(-134, 272), new(134, 272), new(244, 240), new(0, 290)],
    };

    readonly SceneObject claim;
    readonly Celebration celebration;
    readonly EventChest chest;
    readonly EventPrize[] prizes;
    readonly CoinBar coinBar;
    EventInfo info = null!;
    StarQuestInfo? ball;
    int rewardIndex;
    RewardInfo[] rewards = [];

    public EventRewardPopup()
    {
        var body = Look.Popup(this);
        Celebration.Rays(body, 320, 470, 1126);
        celebration = new Celebration(body, 320, 470, 1126).Sparks((84, 300, 29), (572, 316, 26), (178, 262, 19), (462, 252, 22));
        body.Picture("fx_glow", 0, 80, 640, 640).Color = SKColors.White.WithAlpha(77);
        body.Picture("ui_ribbon_gold", 92, 106, 456, 96);
        body.Text("EVENT REWARD", 150, 116, 340, 52, 39, Tone.Gold);
        chest = new(body, 320, 568);
        body.Picture("img_cloud_bed", 59, 627, 521, 137);
        prizes = [.. places[5].Select(_ => new EventPrize(body))];
        claim = body.MainButton("btnClaim", "CLAIM", 812, _ => Press(Claim)).Owner;
        coinBar = new(body.Counter("icon_ruby", 436, 32));
    }

    /// <summary>Shows the reward with this index. If there's a new ball in it, the player can choose to play with it at once.</summary>
    public static async Task Open(EventInfo info, int rewardIndex)
    {
        var ball = EventManager.GetBall(info, rewardIndex);
        await Open<EventRewardPopup>((info, rewardIndex));
        if (ball != null && BallSkins.Owns(ball) && await StarQuestRewardPopup.Open(ball)) BallSkins.Use(ball);
    }

    /// <summary>
    /// Shows a reward. The parameter is an event with a reward's index, or a list with the event's type and the index. A list without an
    /// index means the first reward.
    /// </summary>
    protected override void Fill(object? param)
    {
        (info, rewardIndex) = param is object[] and [EVENT_TYPE type, .. var more]
            ? (Needed<EventInfo>(EventManager.GetEventByType(type)), more is [int index] ? index : 0)
            : Needed<(EventInfo, int)>(param);
        rewards = EventManager.RewardInfosList[rewardIndex];
        ball = EventManager.GetBall(info, rewardIndex);
        Reveal().Forget();
    }

    /// <summary>Escape does nothing: the player has to take the reward first.</summary>
    public override void OnEscape() { }

    async Task Reveal()
    {
        claim.Active = false;
        celebration.Show(false);
        foreach (var prize in prizes) prize.Hide();
        chest.Show(info, rewardIndex);
        chest.Owner.Scale = new(ChestScale / 2);
        await chest.Owner.ScaleTo(ChestScale, ArrivalSeconds).Ease(Ease.OutBack).Done(Leaving);
        await chest.Rock();
        KzSoundHelper.Play("reward");
        celebration.Show(true);
        await chest.Open();
        var ends = places[rewards.Length + (ball == null ? 0 : 1)];
        for (int i = 0; i < rewards.Length; i++)
            prizes[i].Fly(rewards[i] is { IsCoins: true, count: <= 100 } ? "img_coin_shop_50" : rewards[i].LargePicture,
                $"{rewards[i].count}", default, ends[i], ChestScale, i * 0.1f);
        if (ball != null) prizes[rewards.Length].Fly(ball.Picture, "", default, ends[^1], ChestScale, rewards.Length * 0.1f);
        await After.Seconds(ClaimPauseSeconds, Leaving);
        claim.Active = true;
    }

    async Task Claim()
    {
        int coins = Array.FindIndex(rewards, reward => reward.IsCoins);
        if (EventManager.GetReward(info, rewardIndex) && coins >= 0) await coinBar.DrawCoinWithEffect(prizes[coins].Owner.WorldPosition);
        ClosePopup();
    }
}
