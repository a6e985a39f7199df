namespace Zephra;

/// <summary>The title, the best score and the button's action on the card of a game mode.</summary>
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
    public override Action OnClick { get; } = () =>
    {
        KzSoundHelper.Play("btn");
        PageManager.Change(nameof(PlayPage), new PlayPage.PlayPageParam(ClassicMode.Instance.GenerateLevelData(), GAME_MODE.CLASSIC));
    };
}
