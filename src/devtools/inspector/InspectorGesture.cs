namespace Zephra;

/// <summary>Shows developers what the pointer is on when they hold Alt for a moment.</summary>
public sealed class InspectorGesture : Component, IFrame
{
    const int numOfInputFrameCount = 5;

    int gestureCount;

    /// <summary>Lives with the developers' pad.</summary>
    public static void Register() => CheatPadManager.RegisterOnCreateCheatPadObject(static pad =>
    {
        if (pad.Get<InspectorGesture>() == null) pad.Owner.Add(new InspectorGesture());
    });

    /// <summary>A developer who reads the log, or looks at something else already, isn't disturbed.</summary>
    public void OnFrame()
    {
        if (CheatPadManager.IsActive || InspectorPanel.IsShowing) return;
        gestureCount = Keyboard.IsDown(Key.Alt) ? gestureCount + 1 : 0;
        if (gestureCount == numOfInputFrameCount + 1) SceneInspector.Open();
    }
}
