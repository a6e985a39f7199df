using SkiaSharp;

namespace Zephra;

/// <summary>The board of the weekend adventure. It shows what the last level has changed, and leads to the next one.</summary>
public sealed class AdventureEventPage : EventPage
{
    /// <summary>
    /// The number of lost levels after which the player is offered the weekend sale. Losing the first level of a stage doesn't count.
    /// </summary>
    const int LossesToSale = 3;

    /// <summary>The number of further losses after which the sale is offered again.</summary>
    const int LossesToNextSale = 5;

    /// <summary>How much higher the sale's icon is than in the lobby, in canvas units.</summary>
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
        rays = light.Owner;
        light.Color = SKColors.White.WithAlpha(77);
        stages = [.. StagePath.All.Select(path => new StageObject(Page, path))];
        head = Page.Put(new("head"), 130, 116, 380, 89);
        head.Text("WEEKEND ADVENTURE", 0, 0, 380, 52, 31, Tone.Ink);
        timer = head.Countdown(110, 51);
        var sale = new LobbyIcons([new(IconSide.Right, 1, () => new IconWeekendSale())]);
        Page.Add(sale.Owner);
        sale.Owner.Y = SaleLift;
        Page.LoneButton("btnPlay", "PLAY", 978, _ => Press(Play), size: 50);
        reward = new(Page, _ => Press(() => Show(Claim()).Forget()));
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
        Show(StartEvent()).Forget();
    }

    public override void OnWillLeave()
    {
        base.OnWillLeave();
        timer.StopTimer();
    }

    /// <summary>
    /// Shows the board as the player last saw it, and then what has changed. If they leave before the end, the board shows the new state at
    /// the next visit. In a new stage or after a cleared level, the stage's next level is offered then, unless a popup is open.
    /// </summary>
    IEnumerable<Task> StartEvent()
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
        if (isOn) yield return After.Seconds(0.5);
        if (isNew) yield return CurrStage.Opening();
        else if (isClear) yield return CurrStage.LevelClear(CustomAdventureManager.ClearCount);
        else if (isReset)
        {
            yield return CurrStage.ResetStage();
            if (++failCount % LossesToNextSale == LossesToSale && WeekendSaleManager.CanShow())
            {
                yield return After.Seconds(0.2);
                yield return WeekendSalePopup.Open();
                CoinBar.Init();
            }
        }
        if (CustomAdventureManager.IsClearStage)
        {
            yield return CurrStage.ClearStage();
            head.Active = false;
            yield return reward.Open(CustomAdventureManager.RewardDatas);
        }
        isAnimation = false;
        if (PopupManager.CurrentPopup == null && (isNew || isClear && !CustomAdventureManager.IsClearStage)) Play();
    }

    void Play() => Play(CustomAdventureManager.Level);

    IEnumerable<Task> Claim()
    {
        var stage = CurrStage;
        if (!CustomAdventureManager.OpenChest()) yield break;
        isAnimation = true;
        reward.Close();
        head.Active = true;
        stage.Rest();
        if (CustomAdventureManager.IsComplete) Quit(WayOn.Adventure);
        else
        {
            yield return stage.NextStage();
            yield return AdventureEventPopup.Open(ADVENTUREEVENT_POPUP_TYPE.CLEAR_01);
            yield return Show(StartEvent());
        }
    }
}
