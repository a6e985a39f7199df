namespace Zephra;

/// <summary>Warns players who are about to quit the endless mode that they'll lose their progress.</summary>
public sealed class ClassicInfoView : BaseInfoView
{
    public override string Question => "If you quit now, you will\n lose your progress.";

    public override void SetInfo() { }
    public override InfoViewOrder GetOrder() => InfoViewOrder.Second;
    public override int GetPriority() => 1;
    public override bool CanActive() => GameMode.Current.IsEndless;
}
