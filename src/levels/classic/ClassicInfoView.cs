namespace Zephra;

/// <summary>Says nothing but that the endless mode's progress is lost.</summary>
public sealed class ClassicInfoView : BaseInfoView
{
    public override void SetInfo() { }
    public override InfoViewOrder GetOrder() => InfoViewOrder.Second;
    public override int GetPriority() => 1;
    public override bool CanActive() => GameMode.Current.IsEndless;
}
