namespace Zephra;

public sealed class ReadyBoosterTutorialPopup() : ItemTutorialPopup("BOOSTERS", "img_tutorial_booster",
    "Take helpers into the level.\nThey work until its end.");
