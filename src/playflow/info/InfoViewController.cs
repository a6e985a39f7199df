namespace Zephra;

/// <summary>Chooses the views that tell players what they lose by giving up: one at first, and another one if they insist.</summary>
public sealed class InfoViewController
{
    public IReadOnlyList<BaseInfoView> InfoViewList { get; set; } = [];
    public BaseInfoView? FirstBaseInfoView { get; set; }
    public BaseInfoView? SecondBaseInfoView { get; set; }

    public void SetInfoList() => InfoViewList = [new ExtremeInfoView(), new MedalRushInfoView(), new PremiumPassInfoView()];

    /// <summary>
    /// Creates new views, and chooses the first and the second one to show. If no new view fits one of these places, the old view stays
    /// there.
    /// </summary>
    public void SetInfoView()
    {
        SetInfoList();
        foreach (var view in InfoViewList.Where(view => view.CanActive()).OrderByDescending(view => view.GetPriority()))
        {
            view.SetInfo();
            if (view.GetOrder() == InfoViewOrder.First) FirstBaseInfoView = view;
            else SecondBaseInfoView = view;
        }
    }

    public void Release() => FirstBaseInfoView = SecondBaseInfoView = null;
}
