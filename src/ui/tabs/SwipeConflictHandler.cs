namespace Zephra;

/// <summary>
/// Lets a list inside of a tab keep drags that are only slightly more sideways than along the list. Other sideways drags change the tab.
/// </summary>
public sealed class SwipeConflictHandler(float dragSensitivity = 0.1f) : Component
{
    protected override void OnCreated() => Get<ScrollView>()?.DragSensitivity = dragSensitivity;
}
