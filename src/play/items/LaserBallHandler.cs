namespace Zephra;

/// <summary>The laser, a helper: the balls of the next volley hit whole rows and columns.</summary>
public sealed class LaserBallHandler : ItemHandler
{
    /// <summary>The number of balls that a watched video turns into lasers for the rest of the level.</summary>
    public const int VideoBalls = 5;

    static readonly Kept<bool> isUnlocked = new("USE_LASERBALL_ITEM");

    readonly SceneObject goLaserAdderParticle;

    public LaserBallHandler(ItemButton button, SceneObject launcher, BoosterHandler boosterHandler)
        : base(button, "laser", price: 120, FirebaseData.use_laser_count,
            Opening.Laser, ItemTutorialPopup.Open<LaserBallTutorialPopup>)
    {
        goLaserAdderParticle = Aura.Build(launcher, Tone.Ruby);
        // A ball can have only one power at a time.
        boosterHandler.OnUseBooster += isPower => button.Button.Interactable = !isPower;
    }

    static List<Ball> Balls => GameManager.Instance.BallList;

    /// <summary>Whether the player has used the laser for the next volley, or for the one that is flying.</summary>
    public bool UseLaser { get; private set; }

    /// <summary>Whether a video has given laser balls since the last volley.</summary>
    public bool UseVideoLaser { get; private set; }

    public override bool IsUse => UseLaser;

    public override void Init(int levelIndex)
    {
        ReleaseLaser();
        base.Init(levelIndex);
    }

    public override void Use()
    {
        UnlockOnce(isUnlocked);
        UseLaser = true;
        foreach (var ball in Balls) Arm(ball);
        ShowPower();
        base.Use();
    }

    /// <summary>Turns the first <see cref="VideoBalls"/> balls after those of the boosters into lasers for the rest of the level.</summary>
    public void UseVideoItem()
    {
        UseVideoLaser = true;
        foreach (var ball in Balls.Skip(GameManager.Instance.BoosterBallCount).Take(VideoBalls))
        {
            if (ball.Type == BallType.NORMAL) ball.ChangeOriginType(BallType.LASER);
            Arm(ball);
        }
        ShowPower();
    }

    static void Arm(Ball ball)
    {
        if (ball.Type == BallType.NORMAL) ball.SetBallType(BallType.LASER);
    }

    void ShowPower()
    {
        KzSoundHelper.Play("poweruse");
        goLaserAdderParticle.Active = true;
    }

    /// <summary>Resets the laser for the next volley. Doesn't change the balls back.</summary>
    public void ReleaseLaser()
    {
        UseLaser = UseVideoLaser = goLaserAdderParticle.Active = false;
        StopGlowAnimation();
    }
}
