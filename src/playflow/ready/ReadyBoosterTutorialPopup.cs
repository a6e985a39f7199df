/*
 * Explains boosters when ReadyPopup opens it, and marks the tutorial as shown as soon as it
 * enters.
 */
namespace Zephra;

public sealed class ReadyBoosterTutorialPopup() : ItemTutorialPopup("BOOSTERS", "img_tutorial_booster",
    "Take boosters into the level.\nThey last until it's over.")
{
    public override void OnWillEnter(object? param)
    {
        base.OnWillEnter(param);
        ReadyBoosterManager.DidShowReadyBoosterTutorial = true;
    }
}
