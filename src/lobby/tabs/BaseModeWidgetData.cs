namespace Zephra;

/// <summary>The texts of a mode's card on the modes tab, and what its button does.</summary>
public abstract class BaseModeWidgetData
{
    public abstract string Title { get; }
    public abstract int Score { get; }
    public abstract Action OnClick { get; }
}

public sealed class ClassicModeWidgetData : BaseModeWidgetData
{
    public override string Title => "CLASSIC";
    public override int Score => ClassicMode.Instance.BestScore;
    public override Action OnClick { get; } = static () =>
    {
        KzSoundHelper.Play("btn");
        PageManager.Change(nameof(PlayPage), new PlayPage.PlayPageParam(ClassicMode.Instance.GenerateLevelData(), GAME_MODE.CLASSIC));
    };
}
