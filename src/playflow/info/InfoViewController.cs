namespace Zephra;

/// <summary>Chooses the views that tell a player who gives up what he loses: one at first, and another one if he insists.</summary>
public sealed class InfoViewController
{
    public IReadOnlyList<BaseInfoView> InfoViewList { get; set; } = [];
    public BaseInfoView? FirstBaseInfoView { get; set; }
    public BaseInfoView? SecondBaseInfoView { get; set; }

    public void SetInfoList() => InfoViewList = [new ExtremeInfoView(), new MedalRushInfoView(), new PremiumPassInfoView()];

    /// <summary>Creates new views and chooses a first and a second one. If none fits an order, the old choice stays.</summary>
    public void SetInfoView()
    {
        SetInfoList();
        foreach (var view in InfoViewList.Where(static view => view.CanActive()).OrderByDescending(static view => view.GetPriority()))
        {
            view.SetInfo();
            if (view.GetOrder() == InfoViewOrder.First) FirstBaseInfoView = view;
            else SecondBaseInfoView = view;
        }
    }

    public void Release() => FirstBaseInfoView = SecondBaseInfoView = null;
}
