namespace Zephra;

public sealed class ReadyBoosterTutorialPopup() : ItemTutorialPopup("BOOSTERS", "img_tutorial_booster",
    "Take helpers into the level.\nThey work until its end.")
{
    public override void OnWillEnter(object? param)
    {
        base.OnWillEnter(param);
        ReadyBoosterManager.DidShowReadyBoosterTutorial = true;
    }
}
