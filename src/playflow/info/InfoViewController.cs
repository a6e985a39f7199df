namespace Zephra;

/// <summary>Chooses what a popup tells the player first, and what when he insists.</summary>
public sealed class InfoViewController
{
    public IReadOnlyList<BaseInfoView> InfoViewList { get; set; } = [];
    public BaseInfoView? FirstBaseInfoView { get; set; }
    public BaseInfoView? SecondBaseInfoView { get; set; }

    public void SetInfoList() => InfoViewList = [new ExtremeInfoView(), new MedalRushInfoView(), new PremiumPassInfoView()];

    /// <summary>Makes new views for each opening. A place for which none has anything to say stays as it was.</summary>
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
