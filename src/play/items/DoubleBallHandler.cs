namespace Zephra;

/// <summary>The double ball, a helper: the next volley is shot in two mirrored directions.</summary>
public sealed class DoubleBallHandler(ItemButton button, SceneObject launcher)
    : ItemHandler(button, "doubleball", price: 100, FirebaseData.use_doubleball_count,
        Opening.DoubleBall, ItemTutorialPopup.Open<DoubleBallTutorialPopup>)
{
    readonly SceneObject raderParticle = Aura.Build(launcher, Tone.Azure);

    /// <summary>The number of balls that have a twin.</summary>
    public int BallCount { get; private set; }

    public override bool IsUse => BallCount > 0;

    public override void Init(int levelIndex)
    {
        Release();
        base.Init(levelIndex);
    }

    public override void Use()
    {
        KzSoundHelper.Play("poweruse");
        BallCount = GameManager.Instance.BallList.Count;
        raderParticle.Active = true;
        base.Use();
    }

    /// <summary>Ends the double ball when the twins are gone.</summary>
    public void Release()
    {
        BallCount = 0;
        raderParticle.Active = false;
        StopGlowAnimation();
    }
}
