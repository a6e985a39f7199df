using System.Numerics;

namespace Zephra;

/// <summary>Shows the rewards of a step. The player gets them on closing the popup.</summary>
public sealed class PremiumPassRewardPopup : PremiumPassLightPopup
{
    const float PopSeconds = 0.4f, FallSeconds = 0.35f, ShakeSeconds = 0.08f, Lean = 6, RiseSeconds = 0.35f, RisePauseSeconds = 0.15f;

    /// <summary>
    /// The centre and size of the chest, closed and open, in canvas units. The open chest sinks and shrinks a little to make room for the
    /// rewards.
    /// </summary>
    const float ChestY = 646, OpenChestY = 742, ChestSize = 371, OpenChestSize = 320;

    /// <summary>For each number of rewards from a chest: their size, and where their centres come to rest, in canvas units.</summary>
    static readonly Dictionary<int, (float Size, Vector2[] Places)> places = new()
    {
        [2] = (180, [new(210, 440), new(430, 440)]),
        [3] = (160, [new(140, 470), new(320, 390), new(500, 470)]),
        [4] = (136, [new(112, 506), new(200, 370), new(440, 370), new(528, 506)]),
        [5] = (136, [new(112, 506), new(200, 370), new(528, 506), new(320, 470), new(440, 370)]),
    };

    readonly Label titleText;
    readonly SceneObject scene;

    public PremiumPassRewardPopup() : base(560)
    {
        Body.Picture("ui_ribbon", 92, 176, 456, 96);
        titleText = Body.Text("", 150, 186, 340, 52, 37, Tone.Gold);
        scene = Body.Put(new("scene"), 0, 0, Canvas.Width, Canvas.Height);
    }

    public static Task<bool> Open(SeasonStepRewardInfo reward) => Open<PremiumPassRewardPopup>(reward);

    protected override string? EnterSound => null;

    /// <summary>
    /// Shows the rewards of a step on one track. The parameter is these rewards, or an array with the step's number, from 1, and the track.
    /// Anything else means the first step's free reward.
    /// </summary>
    protected override void Fill(object? param)
    {
        var reward = param switch
        {
            SeasonStepRewardInfo known => known,
            object[] and [int stepNumber, RewardType type] => PremiumPassManager.GetStepRewardInfo(stepNumber, type),
            _ => PremiumPassManager.GetStepRewardInfo(1, RewardType.FREE),
        };
        Show(Needed<SeasonStepRewardInfo>(reward is { IsEmpty: false } ? reward : null)).Forget();
    }

    async Task Show(SeasonStepRewardInfo reward)
    {
        scene.Clear();
        Body.SetRibbon(titleText, Tone.Gold);
        titleText.Say(reward.ParentStepInfo.IsBonus ? "BONUS REWARD" : "REWARD");
        Celebration.Show(false);
        AllowTap(false);
        using var _ = ScreenMultiLock.Lock();
        if (reward.RewardDatas.Count > 1) await OpenChest(reward);
        else
        {
            if (reward is { RewardType: RewardType.PREMIUM, ParentStepInfo.StepIndex: 0 }) ShowFirst(reward.RewardDatas[0]);
            else
            {
                Clouds(709);
                Pop(new PremiumPassRewardItemElement(scene, reward.RewardDatas[0], 320, 560, 300).Owner);
            }
            Celebrate("ballreward");
            await After.Seconds(PopSeconds, Leaving);
        }
        AllowTap(true);
    }

    /// <summary>Shows the season's first premium reward together with the golden piggy bank, which comes with the pass.</summary>
    void ShowFirst(RewardInfo reward)
    {
        Body.SetRibbon(titleText, Tone.Violet);
        Clouds(689);
        Pop(scene.Picture("img_premiumpiggybank_smile", 76, 430, 276, 271).Owner);
        scene.PlayerText("+", 326, 550, 80, 80, 64, Tone.Gold, align: 0.5f).Color = Tone.Gold.Base;
        Pop(new PremiumPassRewardItemElement(scene, reward, 468, 606, 176).Owner);
        var note = scene.Panel("img_board_yellow", 96, 868, 448, 76);
        note.Text("The golden piggy bank holds 700!", 16, 6, 416, 60, 22).Color = Tone.Gold.Deep;
    }

    /// <summary>Lets the chest fall in, shake twice and open.</summary>
    async Task OpenChest(SeasonStepRewardInfo reward)
    {
        var theme = PremiumPassTheme.Of(reward.ParentStepInfo.ParentSeasonInfo);
        var clouds = Clouds(689);
        var light = scene.Picture("fx_beam", 80, 364, 480, 360);
        light.Blend = SpriteBlend.Add;
        light.Owner.Active = false;
        var chest = scene.Put(new("chest"), 320 - ChestSize / 2, ChestY - ChestSize / 2, ChestSize, ChestSize);
        chest.Picture(theme.GetChest(reward, "bottom"), 0, 0, ChestSize, ChestSize);
        var lid = chest.Picture(theme.GetChest(reward, "top"), 0, 0, ChestSize, ChestSize);
        var place = chest.Offset;
        chest.Offset += new Vector2(0, 700);
        await chest.OffsetTo(place, FallSeconds).Ease(Ease.InQuad).Done(Leaving);
        var shaking = new Sequence();
        foreach (float angle in (float[])[-Lean, Lean, 0, -Lean, Lean, 0]) _ = shaking.Append(chest.TurnTo(angle, ShakeSeconds));
        await shaking.Wait(0.1f).On(chest).Done(Leaving);

        Celebrate("reward");
        lid.Name = theme.GetChest(reward, "top_open");
        light.Owner.Active = true;
        _ = chest.OffsetYTo(-OpenChestY, RiseSeconds);
        _ = chest.ScaleTo(OpenChestSize / ChestSize, RiseSeconds);
        _ = clouds.OffsetYTo(clouds.Offset.Y - (OpenChestY - ChestY), RiseSeconds);
        var (size, ends) = places[reward.RewardDatas.Count];
        for (int i = 0; i < ends.Length; i++)
        {
            var prize = new PremiumPassRewardItemElement(scene, reward.RewardDatas[i], ends[i].X, ends[i].Y, size).Owner;
            var end = prize.Offset;
            prize.Offset = new(320, -ChestY);
            prize.Scale = default;
            _ = prize.OffsetTo(end, RiseSeconds).Ease(Ease.OutBack).After(i * RisePauseSeconds);
            _ = prize.ScaleTo(1, RiseSeconds).After(i * RisePauseSeconds);
        }
        await After.Seconds(RiseSeconds + (ends.Length - 1) * RisePauseSeconds, Leaving);
    }

    void Celebrate(string sound)
    {
        KzSoundHelper.Play(sound);
        Celebration.Show(true);
    }

    static void Pop(SceneObject prize)
    {
        prize.Scale = new(0.3f);
        prize.ScaleTo(1, PopSeconds).Ease(Ease.OutBack);
    }

    /// <summary>Adds clouds for the rewards to stand on.</summary>
    SceneObject Clouds(float y)
    {
        var clouds = scene.Put(new("clouds"), 0, y, Canvas.Width, 170);
        clouds.Picture("img_cloud", 16, 0, 324, 162);
        clouds.Picture("img_cloud", 315, 5, 302, 151).Owner.Scale = new(-1, 1);
        clouds.Picture("img_cloud", 176, 24, 292, 146);
        return clouds;
    }
}
