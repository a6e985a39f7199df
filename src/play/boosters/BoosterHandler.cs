namespace Zephra;

/// <summary>
/// The power-ball gauge and its button. Power tokens fill it; when all tokens of the level are collected, the next volley can have power
/// balls. A player who has lost a level twice in a row can get power balls for a video.
/// </summary>
public sealed class BoosterHandler : Component, IFrame
{
    /// <summary>The share of the gauge that fills in a second.</summary>
    const float FillSpeed = 1;

    /// <summary>After this many losses in a row a video is offered.</summary>
    const int LossesToOffer = 2;

    readonly PowerGauge boosterGauge;
    readonly Particles boosterGetParticle, boosterCompleteParticle;
    readonly SceneObject boosterIdleParticle, boosterBallParticle, btnVideo;
    readonly VideoOffer video = new("PlayPowerballButton");

    /// <summary>The number of power tokens in the level, of the collected ones, and of those that were collected before the shot.</summary>
    int totalCount, currentCount, prevCount;
    bool isRetry, isUseBooster, useVideoBooster;

    public BoosterHandler(PowerGauge gauge, SceneObject launcher)
    {
        boosterGauge = gauge;
        var button = gauge.Owner;
        button.Add(new Button(_ => OnClickBooster()));
        boosterIdleParticle = button.Put(new("idle"), -26, -26, 160, 160);
        boosterIdleParticle.Add(new Picture("fx_rays") { Color = Tone.Gold.Light.WithAlpha(150), TakesPointer = false });
        boosterIdleParticle.Add(new ShineRotate(30));
        boosterIdleParticle.Order = -1;
        boosterGetParticle = button.Put(new("get"), 30, 90, 48, 10).Add(Shards(0, 20));
        boosterCompleteParticle = button.Put(new("complete"), 34, 34, 40, 40).Add(Shards(24, 0));
        btnVideo = button.Panel("btn_green_s", 20, 76, 68, 36);
        btnVideo.Name = "video";
        btnVideo.Picture("ic_video", 20, 3, 28, 28);
        boosterBallParticle = Aura.Build(launcher, Tone.Gold);
    }

    static Particles Shards(int burst, float rate) => new("fx_shard")
    {
        PlaysWhenShown = false, Burst = burst, Rate = rate, Duration = 0.4f, Life = (0.4f, 0.7f), Direction = (45, 135), Speed = (120, 380),
        Gravity = 700, Spin = (-360, 360), Tumble = (180, 540), Scale = (0.5f, 1), Colors = [Tone.Gold.Light, Tone.Gold.Base],
    };

    static GameManager Game => GameManager.Instance;

    public event Action<bool>? OnUseBooster;

    /// <summary>Whether the gauge is full and can be used.</summary>
    public bool HasBooster => totalCount > 0 && currentCount >= totalCount;

    /// <summary>Whether the next volley, or the one that is flying, has power balls.</summary>
    public bool IsUseBooster
    {
        get => isUseBooster;
        private set
        {
            isUseBooster = boosterBallParticle.Active = value;
            OnUseBooster.Call(value);
        }
    }

    public void Init(int totalCount, bool isRetry)
    {
        this.totalCount = totalCount;
        this.isRetry = isRetry;
        currentCount = prevCount = 0;
        IsUseBooster = useVideoBooster = false;
        ShowGauge();
        if (AdManager.IsPossibleToShowVideo()) AnalyticsHelper.LogEvent("Video", "Booster", "Loaded", $"{Root.Data.gameData.LevelNumber}");
        OfferVideo();
    }

    // ---- The gauge ----

    /// <summary>The share of the level's power tokens that the player has collected, from 0 to 1.</summary>
    internal float Rate => totalCount == 0 ? 0 : (float)currentCount / totalCount;

    void ShowGauge()
    {
        boosterGauge.Amount = Rate;
        boosterIdleParticle.Active = HasBooster;
    }

    /// <summary>Called when a power token was collected.</summary>
    public void UpdateGauge() => currentCount++;

    public void OnFrame()
    {
        if (boosterGauge.Amount >= Rate) return;
        if (!boosterGetParticle.IsPlaying) boosterGetParticle.Play();
        boosterGauge.Amount = Math.Min(Rate, boosterGauge.Amount + FillSpeed * Clock.GameDelta);
        if (boosterGauge.Amount < 1) return;
        KzSoundHelper.Play("powerfinish");
        boosterCompleteParticle.Play();
        boosterIdleParticle.Active = true;
        btnVideo.Active = false;
    }

    // ---- Power balls ----

    public void OnClickBooster()
    {
        if (Game.tutorialHandler.IsTutorial || Game.State != GameManager.STATE.CAN_INPUT || IsUseBooster) return;
        // Only ordinary balls become power balls: without any, the power would be wasted.
        if ((HasBooster || btnVideo.Active) && !Game.BallList.Exists(ball => ball.Type == BallType.NORMAL)) return;
        if (HasBooster)
        {
            KzSoundHelper.Play("poweruse");
            currentCount = 0;
            ShowGauge();
            UseBooster();
        }
        else if (btnVideo.Active) WatchVideo().Forget();
        else Game.tutorialHandler.Tutorial_Booster();
    }

    /// <summary>Turns the ordinary balls into power balls. Balls with another power keep it.</summary>
    public void UseBooster()
    {
        IsUseBooster = true;
        foreach (var ball in Game.BallList)
            if (ball.Type == BallType.NORMAL) ball.SetBallType(BallType.BOOSTER);
    }

    /// <summary>Hides the light around the launcher, when all balls have been launched.</summary>
    public void ReleaseBoosterBallEffect() => boosterBallParticle.Active = false;

    /// <summary>Ends the power balls when the turn is over.</summary>
    public void ReleaseBooster()
    {
        IsUseBooster = false;
        if (useVideoBooster) video.End();
        else OfferVideo(isRepeat: true);
        useVideoBooster = false;
    }

    // ---- Video ----

    void OfferVideo(bool isRepeat = false)
    {
        btnVideo.Active = !HasBooster && isRetry && FailRush.ContinueFailCount >= LossesToOffer
            && Game.currentLevelIndex + 1 != TutorialHandler.BoosterTutorialLevel && VideoOffer.IsWelcome;
        if (btnVideo.Active) video.Follow("booster", How.EVENT_EXPOSURE, isRepeat);
    }

    async Task WatchVideo()
    {
        if (await video.Watch("Booster") != Video.Result.COMPLETE_SHOW) return;
        useVideoBooster = true;
        btnVideo.Active = false;
        UseBooster();
    }

    // ---- Undo ----

    public void SetUndoData() => prevCount = currentCount;

    /// <summary>Restores the gauge. If the volley had power balls, the next one has them again.</summary>
    public void Undo()
    {
        currentCount = prevCount;
        ShowGauge();
        boosterBallParticle.Active = IsUseBooster;
    }
}
