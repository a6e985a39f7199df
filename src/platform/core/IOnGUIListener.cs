namespace Zephra;

/// <summary>Is called with every frame, whatever page is shown.</summary>
public interface IOnGUIListener
{
    void OnGUI();
}
