namespace Zephra;

/// <summary>A button on the level's card that shows the rewards of an extreme level for some seconds.</summary>
public sealed class ExtremeRewardButton : Component
{
    const float ShownSeconds = 3;

    readonly SceneObject bubble;

    /// <summary>Puts the button on the upper left corner of the card, whose y coordinate is given.</summary>
    public ExtremeRewardButton(SceneObject body, float cardY)
    {
        body.PictureButton("ExtremeRewardButton", "btn_item_on", 43, cardY + 2, 74, 78, _ => OnClick()).Owner.Add(this);
        Owner.Picture("reward_gems", 12, 10, 50, 50);
        bubble = body.Bubble(43, cardY + 96, BaseInfoView.Width + 20, BaseInfoView.Height + 20, 80, cardY);
        var extremeInfo = new ExtremeInfoView();
        extremeInfo.SetInfo();
        bubble.Put(extremeInfo.Owner, 10, 6, BaseInfoView.Width, BaseInfoView.Height);
        bubble.Active = false;
    }

    void OnClick()
    {
        KzSoundHelper.Play("btn");
        ShowRewardInfo(ShownSeconds);
    }

    public void ShowRewardInfo(float showDuration)
    {
        Release();
        bubble.Active = true;
        new Sequence().Wait(showDuration).Then(Release).Id(this);
    }

    public void Release()
    {
        Tween.Kill(this);
        bubble.Active = false;
    }
}
