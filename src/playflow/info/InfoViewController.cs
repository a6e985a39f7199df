namespace Zephra;

/// <summary>Chooses what a popup tells the player first, and what when he insists.</summary>
public sealed class InfoViewController
{
    public BaseInfoView? FirstBaseInfoView { get; set; }
    public BaseInfoView? SecondBaseInfoView { get; set; }

    /// <summary>Makes new views for each opening.</summary>
    public void SetInfoView()
    {
        Release();
        BaseInfoView[] views = [new ExtremeInfoView(), new MedalRushInfoView(), new PremiumPassInfoView()];
        foreach (var view in views.OrderByDescending(view => view.GetPriority()).Where(view => view.CanActive()))
        {
            view.SetInfo();
            if (view.GetOrder() == InfoViewOrder.First) FirstBaseInfoView = view;
            else SecondBaseInfoView = view;
        }
    }

    public void Release() => FirstBaseInfoView = SecondBaseInfoView = null;
}
