namespace Zephra;

/// <summary>
/// A helper that the player may use before a shot, and its button. In the level that first offers the helper, it's explained, and free
/// until that level is cleared. Prices are in rubies.
/// </summary>
public abstract class ItemHandler : Component
{
    const float LockTextSeconds = 3, LockTextWidth = 200, Margin = 14;

    readonly ItemButton button;
    readonly PerLevel<int> uses;
    readonly Opening opening;
    readonly Func<Task> openTutorial;
    readonly SceneObject goTutorialArrow, goLock;
    Routine? lockText;

    protected ItemHandler(ItemButton button, string shopID, int price, PerLevel<int> uses, Opening opening,
        Func<Task> openTutorial)
    {
        (this.button, this.uses, this.opening, this.openTutorial) = (button, uses, opening, openTutorial);
        (ShopID, Price) = (shopID, price);
        goLock = button.Owner.Picture("icon_lock", button.Owner.Width - 36, -14, 44, 44).Owner;
        goTutorialArrow = button.Owner.Picture("img_tutorial_arrow", (button.Owner.Width - 72) / 2, -92, 72, 88).Owner;
        goTutorialArrow.Add(new BounceAnimation(Direction.Vertical, 10, 0.5f));
        goTutorialArrow.Active = false;
    }

    /// <summary>The helper's id in the wallet.</summary>
    public string ShopID { get; }
    public int Price { get; }
    public bool IsFree { get; private set; }

    /// <summary>Whether the tutorial's arrow points at the helper.</summary>
    public bool IsTutorial => goTutorialArrow.Active;

    /// <summary>Whether the helper is at work already, so that a second one would be wasted.</summary>
    public virtual bool IsUse => false;

    /// <summary>Whether the helper is locked. A player who owns one can use it all the same.</summary>
    public bool IsLock
    {
        get;
        private set
        {
            field = value;
            UpdateCost();
        }
    }

    protected override void OnEnabled()
    {
        Wallet.itemChangedCallback += OnItemChanged;
        PlayerState.Forgotten += UpdateCost;
    }

    protected override void OnDisabled()
    {
        Wallet.itemChangedCallback -= OnItemChanged;
        PlayerState.Forgotten -= UpdateCost;
    }

    void OnItemChanged(InventoryItem item, int count)
    {
        if (item.id != ShopID) return;
        UpdateCost();
        // The next one costs rubies: a late second click mustn't buy it.
        if (count < 0 && !Wallet.Owns(ShopID)) button.Button.MarkAsNew();
    }

    public virtual void Init(int levelIndex)
    {
        IsFree = GameMode.Current.IsMain && levelIndex + 1 == opening.Level && !Root.Data.pack.levelRecords[levelIndex].record.isClear;
        button.IsAdvised = false;
        SetLock(false);
        HideTutorial();
        DisableLockText();
        if (IsFree) Explain().Forget();
    }

    async Task Explain()
    {
        await openTutorial();
        if (IsDestroyed) return;
        AnimationTutorial();
        GameManager.Instance.PlayGameStart();
    }

    /// <summary>Shows on the button the price, the number that the player owns, or that the helper is free.</summary>
    public void UpdateCost()
    {
        int owned = Wallet.GetItemCount(ShopID);
        goLock.Active = IsLock && owned == 0;
        if (IsFree) button.ShowFree();
        else if (owned == 0) button.ShowCost(Price);
        else button.ShowCount(owned);
    }

    /// <summary>Called when the player uses the helper, after paying for it.</summary>
    public virtual void Use()
    {
        if (!IsFree) uses.Value++;
        StopAnimationTutorial();
    }

    /// <summary>Removes the lock for good at the first use of a helper.</summary>
    protected void UnlockOnce(Kept<bool> isUnlocked)
    {
        if (isUnlocked.Value) return;
        SetLock(false);
        isUnlocked.Value = true;
    }

    // ---- Advice ----

    public void ShowGlowAnimation() => button.IsAdvised = true;

    /// <summary>Stops the glowing. A free helper glows for as long as it can be used.</summary>
    public void StopGlowAnimation() => button.IsAdvised = IsFree && !IsUse;

    /// <summary>Lets the button glow, and an arrow point at it.</summary>
    public void AnimationTutorial()
    {
        goTutorialArrow.Active = true;
        ShowGlowAnimation();
    }

    public void StopAnimationTutorial()
    {
        HideTutorial();
        StopGlowAnimation();
    }

    public void HideTutorial() => goTutorialArrow.Active = false;

    // ---- Lock ----

    public void SetLock(bool isLock) => IsLock = isLock;

    /// <summary>The speech bubble above a locked button. It's always within the screen.</summary>
    SceneObject LockText
    {
        get
        {
            if (field != null) return field;
            float left = button.Owner.Offset.X - button.Owner.Width / 2, centred = (button.Owner.Width - LockTextWidth) / 2;
            float x = Math.Clamp(left + centred, Margin, Canvas.Width - Margin - LockTextWidth) - left;
            field = button.Owner.Bubble(x, -92, LockTextWidth, 66, button.Owner.Width / 2, 0);
            field.Text("Not open yet!", 12, 2, LockTextWidth - 24, 54, 22);
            return field;
        }
    }

    public void ShowLockText() => lockText = Run(CoShowLockText());

    IEnumerator<Wait> CoShowLockText()
    {
        LockText.Active = true;
        yield return Wait.Seconds(LockTextSeconds);
        DisableLockText();
    }

    public void DisableLockText()
    {
        if (lockText == null) return;
        lockText.Stop();
        lockText = null;
        LockText.Active = false;
    }
}
