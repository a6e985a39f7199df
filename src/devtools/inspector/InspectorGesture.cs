namespace Zephra;

/// <summary>Shows a developer the object under the pointer while Alt is held.</summary>
public sealed class InspectorGesture : Component, IFrame
{
    const int numOfInputFrameCount = 5;

    int gestureCount;

    /// <summary>Adds this component to the cheat pad, as soon as there is one.</summary>
    public static void Register() => CheatPadManager.RegisterOnCreateCheatPadObject(pad =>
    {
        if (pad.Get<InspectorGesture>() == null) pad.Owner.Add(new InspectorGesture());
    });

    /// <summary>Opens the inspector when Alt was held for some frames, unless the cheat pad or an inspector is open.</summary>
    public void OnFrame()
    {
        if (CheatPadManager.IsActive || InspectorPanel.IsShowing) return;
        gestureCount = Keyboard.IsDown(Key.Alt) ? gestureCount + 1 : 0;
        if (gestureCount == numOfInputFrameCount + 1) SceneInspector.Open();
    }
}
