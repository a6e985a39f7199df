namespace Zephra;

/// <summary>Chooses what a popup tells the player first, and what when he insists.</summary>
public sealed class InfoViewController
{
    public BaseInfoView? FirstBaseInfoView { get; set; }
    public BaseInfoView? SecondBaseInfoView { get; set; }

    /// <summary>Makes new views for each opening.</summary>
    public void SetInfoView()
    {
        BaseInfoView[] views = [new ExtremeInfoView(), new MedalRushInfoView(), new PremiumPassInfoView()];
        (FirstBaseInfoView, SecondBaseInfoView) = (Choose(InfoViewOrder.First), Choose(InfoViewOrder.Second));

        BaseInfoView? Choose(InfoViewOrder order)
        {
            var chosen = views.Where(view => view.GetOrder() == order && view.CanActive()).MinBy(static view => view.GetPriority());
            chosen?.SetInfo();
            return chosen;
        }
    }

    public void Release() => FirstBaseInfoView = SecondBaseInfoView = null;
}
