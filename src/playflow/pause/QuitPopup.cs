namespace Zephra;

/// <summary>Asks whether the player gives up. Before he does, he's told, one by one, what he would lose.</summary>
public sealed class QuitPopup : BasePopupHandler<bool>
{
    /// <summary>The game, a level, or a level to begin it anew.</summary>
    public enum What { Game, Level, Restart }

    const float CardWidth = 508, Plain = 383, WithView = 407, WithRewards = 470;

    readonly SceneObject body;
    readonly InfoViewController infoViewController = new();
    What what;

    public QuitPopup() => body = Look.Popup(this, _ => Answer());

    public override bool KeepsView => IsPlayPage;

    bool IsPlayPage => what != What.Game;

    public static Task<bool> Open(What what) => Open<QuitPopup>(popup =>
    {
        popup.what = what;
        popup.SetInfoView();
        popup.SetPopup(popup.infoViewController.FirstBaseInfoView);
    });

    /// <summary>A view that is meant to come second comes first where it's alone. The endless mode asks first and then tells.</summary>
    void SetInfoView()
    {
        var views = infoViewController;
        views.Release();
        if (!IsPlayPage) return;
        views.SetInfoView();
        if (GameMode.Current.IsEndless) (views.FirstBaseInfoView, views.SecondBaseInfoView) = (null, new ClassicInfoView());
        else if (views.FirstBaseInfoView == null) (views.FirstBaseInfoView, views.SecondBaseInfoView) = (views.SecondBaseInfoView, null);
    }

    // ---- One screen ----

    void SetPopup(BaseInfoView? view)
    {
        body.Clear();
        float height = view switch
        {
            ExtremeInfoView => WithRewards,
            MedalRushInfoView or PremiumPassInfoView => WithView,
            _ => Plain,
        };
        float top = 569 - height / 2, bottom = top + height, textTop = top + 70;
        body.Card(top, height, "ARE YOU SURE?", 37, CardWidth);
        Decoration.SnowOnCard(body, top, CardWidth);
        body.CloseButton(top, _ => Answer(), CardWidth);
        if (view is not (null or ClassicInfoView))
        {
            body.Put(view.Owner, 102, textTop, BaseInfoView.Width, BaseInfoView.Height);
            textTop += BaseInfoView.Height;
        }
        var look = IsPlayPage ? GameMode.Current.QuitLook : null;
        if (look != null)
        {
            new LevelTypePlate(body, top + 52).Show(look);
            textTop += 26;
        }
        body.Text(Question(view), 92, textTop, 456, bottom - 142 - textTop, view is null or ClassicInfoView ? 30 : 24);
        body.Button("btnNo", "CANCEL", 96, bottom - 136, 216, 96, 31, look?.Tone ?? Tone.Leaf, _ => Answer());
        body.Button("btnYes", what == What.Restart ? "RESTART" : "QUIT", 328, bottom - 136, 216, 96, 31, Tone.Vermilion,
            _ => Press(ClickYes));
    }

    string Question(BaseInfoView? view) => view switch
    {
        ExtremeInfoView => "If you quit now, you won't be able to\nretry and won't get rewards!\nAre you sure you want to give up?",
        MedalRushInfoView => "You will lose your medal!\nAre you sure you want to give up?",
        PremiumPassInfoView => "You will lose your badges!\nAre you sure you want to give up?",
        ClassicInfoView => "If you quit now, you will\n lose your progress.",
        _ when !IsPlayPage => "Are you sure you want to quit?",
        _ => GameMode.Current.GetQuitQuestion(isRestart: what == What.Restart),
    };

    // ---- Answers ----

    void ClickYes()
    {
        if (!IsPlayPage) App.Quit();
        else if (infoViewController.SecondBaseInfoView is { } view)
        {
            infoViewController.Release();
            SetPopup(view);
        }
        else ClosePopup(true);
    }
}
