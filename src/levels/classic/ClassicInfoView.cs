namespace Zephra;

/// <summary>Warns that the progress in the endless mode is lost.</summary>
public sealed class ClassicInfoView : BaseInfoView
{
    public override string Question => "If you quit now, you will\n lose your progress.";

    public override void SetInfo() { }
    public override InfoViewOrder GetOrder() => InfoViewOrder.Second;
    public override int GetPriority() => 1;
    public override bool CanActive() => GameMode.Current.IsEndless;
}
