namespace Zephra;

/// <summary>Shows the medals for levels won in a row.</summary>
sealed class StreakRow : Component
{
    const float Width = 400, Height = 92;
    const byte Pale = 82;

    readonly Picture[] medals;

    public StreakRow(SceneObject body, Action tapped)
    {
        var row = body.Panel("ui_row", 0, 0, Width, Height);
        row.Name = nameof(IconMedalRush);
        row.Add(new Button(_ => tapped()));
        row.Add(this);
        Owner.Text("Keep winning", 26, 22, 150, 42, 23, align: 0);
        medals = [.. Enumerable.Range(0, Medal.Count).Select(i =>
            Owner.Picture(MedalRushManager.GetMedalPicture(i + 1), 184 + 64 * i, 6, 67, 67))];
    }

    /// <summary>Places the row on the popup at this distance from the top. The latest medal lands with an animation.</summary>
    public void Show(GameMode mode, float top)
    {
        Owner.Parent!.Put(Owner, (Canvas.Width - Width) / 2, top, Width, Height);
        int count = Math.Min(MedalRushManager.MedalRushCount, medals.Length);
        Owner.Active = mode.IsContentMode && MedalRushManager.CanPlayEvent();
        for (int i = 0; i < medals.Length; i++) medals[i].Color = medals[i].Color.WithAlpha(i < count ? (byte)255 : Pale);
        if (!Owner.Active || count == 0) return;
        KzSoundHelper.PlayOnce("medal");
        medals[count - 1].Owner.Scale = new(1.5f);
        medals[count - 1].Owner.ScaleTo(1, 0.3f);
    }
}
