namespace Zephra;

/// The developers' key: opens their pad, for them alone and never while they type.
public sealed class CustomGestureDectector : Component, IFrame
{
    public void OnFrame()
    {
        if (Keyboard.IsDown(Key.Semicolon) && CheatManager.IsCheat && !Focus.IsTyping) CheatPadManager.OnGestureAccepted();
    }
}
