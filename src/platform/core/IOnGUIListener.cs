namespace Zephra;

/// <summary>A listener that <see cref="ApplicationEventHelper"/> calls in every frame, whatever page is shown.</summary>
public interface IOnGUIListener
{
    void OnGUI();
}
