namespace Zephra;

/// <summary>A booster in the popup before a level: its price or the number that the player has, and whether it's chosen.</summary>
public sealed class ReadyBoosterWidget : Component
{
    const float Width = 96;

    readonly ItemButton tile;
    readonly SceneObject goVideo, goSelect, goLock;

    /// <summary>Puts the booster into a row, with its centre at this x coordinate.</summary>
    public ReadyBoosterWidget(SceneObject row, ReadyBooster booster, float x, Action<ReadyBoosterWidget> tapped)
    {
        Booster = booster;
        tile = new(row, booster.Name, booster.Picture, x, Width);
        tile.Button.Tapped = _ => tapped(this);
        tile.Owner.Add(this);
        tile.Owner.Add(new Hint(booster.Title, booster.Effect));
        goVideo = Owner.Panel("btn_green_s", 0, 64, Width, 38);
        goVideo.Picture("ic_video", 7, 5, 24, 24);
        goVideo.Text("FREE", 32, 1, 58, 31, 17, Tone.Leaf);
        goSelect = Owner.Picture("ui_ok", 64, -10, 44, 44).Owner;
        goLock = Owner.Picture("icon_lock", 60, -14, 44, 44).Owner;
    }

    public ReadyBooster Booster { get; }

    public bool IsOpen { get; set; }

    /// <summary>Whether the player has lost the level often. The booster then glows if it can be had for a video.</summary>
    public bool IsAdvised { get; set; }

    protected override void OnEnabled() => Wallet.itemChangedCallback += OnItemChanged;
    protected override void OnDisabled() => Wallet.itemChangedCallback -= OnItemChanged;

    /// <summary>Updates the number of boosters: the player may buy some while the popup is open.</summary>
    void OnItemChanged(InventoryItem item, int count)
    {
        if (item.id == Booster.Name) Refresh();
    }

    public void Refresh()
    {
        bool isVideo = Booster is { IsRewardItem: true, IsUse: false } && IsOpen;
        tile.IsAdvised = isVideo && IsAdvised;
        Get<Picture>()!.Name = Booster.IsUse || tile.IsAdvised ? "btn_item_on" : "btn_item";
        goSelect.Active = Booster.IsUse;
        goLock.Active = !IsOpen;
        goVideo.Active = isVideo;
        if (Booster.IsUse || isVideo) tile.ShowNothing();
        else if (Booster.IsRewardItem) tile.ShowFree();
        else if (Booster.IsOwned) tile.ShowCount(Wallet.GetItemCount(Booster.Name));
        else tile.ShowCost(Booster.Price);
    }
}
