namespace Zephra;

/// <summary>Lets the list on its object keep a drag that leads hardly more to a side than along it; the others turn the page.</summary>
public sealed class SwipeConflictHandler(float dragSensitivity = 0.1f) : Component
{
    protected override void OnCreated() => Get<ScrollView>()?.DragSensitivity = dragSensitivity;
}
