using SkiaSharp;

namespace Zephra;

/// <summary>The weekend adventure's board. It shows what has become of the last level, and leads to the next one.</summary>
public sealed class AdventureEventPage : EventPage
{
    /// <summary>After so many losses, which each begin the stage anew, the player is offered help, and again after so many more.</summary>
    const int LossesToSale = 3, LossesToNextSale = 5;

    /// <summary>How much higher the sale stands than in the lobby.</summary>
    const float SaleLift = 88;

    readonly SceneObject rays;
    readonly StageObject[] stages;
    readonly SceneObject head;
    readonly RewardObject reward;
    readonly Timer timer;
    bool isAnimation;
    int failCount;

    public AdventureEventPage()
    {
        var light = Page.Picture("fx_rays", 0, 0, 870, 870);
        (rays, light.Color) = (light.Owner, SKColors.White.WithAlpha(77));
        stages = [.. StagePath.All.Select(path => new StageObject(Page, path))];
        head = Page.Put(new("head"), 130, 116, 380, 89);
        head.Text("WEEKEND ADVENTURE", 0, 0, 380, 52, 31, Tone.Ink);
        timer = head.Countdown(110, 51);
        var sale = new LobbyIcons([new(IconSide.Right, 1, nameof(IconWeekendSale), () => new IconWeekendSale())]);
        Page.Add(sale.Owner);
        sale.Owner.Y = SaleLift;
        Page.LoneButton("btnPlay", "PLAY", 978, _ => Press(Play), size: 50);
        reward = new(Page, _ => Press(() => Claim().Forget()));
        BuildHeader();
    }

    public override Sky Sky => Sky.Adventure;
    protected override GameMode Mode => GAME_MODE.WEEKEND;
    protected override bool IsBusy => isAnimation;

    StageObject CurrStage => stages[CustomAdventureManager.StageIndex];

    public override void OnWillEnter(object? param)
    {
        base.OnWillEnter(param);
        CustomAdventureManager.EnterEvent();
        timer.CountDown(CustomAdventureManager.GetRemainTime);
        StartEvent().Forget();
    }

    public override void OnWillLeave()
    {
        base.OnWillLeave();
        timer.StopTimer();
    }

    /// <summary>
    /// The board as the player knows it, and then what has changed. Should he leave meanwhile, he finds it changed. Where it has brought
    /// him forward, the next level is offered, unless he looks at the sale.
    /// </summary>
    async Task StartEvent()
    {
        bool isNew = CustomAdventureManager.CheckOpening(), isClear = CustomAdventureManager.IsClearLevel(),
            isReset = CustomAdventureManager.IsResetStage();
        int before = isNew ? 0 : CustomAdventureManager.PrevClearCount;
        CustomAdventureManager.Acknowledge();
        foreach (var stage in stages) stage.Owner.Active = stage == CurrStage;
        CurrStage.SetStage(before, isNew, isReset);
        var path = StagePath.All[CustomAdventureManager.StageIndex];
        rays.Position = path.Chest;
        reward.Init(path);
        head.Active = true;

        isAnimation = true;
        bool isOn = isNew || isClear || isReset || CustomAdventureManager.IsClearStage;
        if (isOn) await After.Seconds(0.5, Leaving);
        if (isNew) await CurrStage.Opening().WaitAsync(Leaving);
        else if (isClear) await CurrStage.LevelClear(CustomAdventureManager.ClearCount).WaitAsync(Leaving);
        else if (isReset) await ResetStage();
        if (CustomAdventureManager.IsClearStage)
        {
            await CurrStage.ClearStage().WaitAsync(Leaving);
            head.Active = false;
            await reward.Open(CustomAdventureManager.RewardDatas).WaitAsync(Leaving);
        }
        isAnimation = false;
        if (PopupManager.CurrentPopup == null && (isNew || isClear && !CustomAdventureManager.IsClearStage)) Play();
    }

    async Task ResetStage()
    {
        await CurrStage.ResetStage().WaitAsync(Leaving);
        if (++failCount % LossesToNextSale != LossesToSale || !WeekendSaleManager.CanShow()) return;
        await After.Seconds(0.2, Leaving);
        await WeekendSalePopup.Open().WaitAsync(Leaving);
        CoinBar.Init();
    }

    void Play() => Play(CustomAdventureManager.Level);

    async Task Claim()
    {
        var stage = CurrStage;
        if (!CustomAdventureManager.OpenChest()) return;
        isAnimation = true;
        reward.Close();
        head.Active = true;
        stage.Rest();
        if (CustomAdventureManager.IsComplete) Quit(WayOn.Adventure);
        else if (!CustomAdventureManager.IsShow()) Quit();
        else
        {
            await stage.NextStage().WaitAsync(Leaving);
            await AdventureEventPopup.Open(ADVENTUREEVENT_POPUP_TYPE.CLEAR_01).WaitAsync(Leaving);
            await StartEvent();
        }
    }
}
