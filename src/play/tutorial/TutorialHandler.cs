namespace Zephra;

public sealed class TutorialHandler : Component
{
    public bool IsTutorial => false;
    public bool IsHide => false;
    public bool NeedToWaitTutorialCloseForPreItem => false;
    public void CheckTutorial(int level) { }
    public void HideTutorial() { }
    public void NextTutorial() { }
    public void OnEscape() { }
}
