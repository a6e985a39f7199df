namespace Zephra;

/// <summary>Enters a page as soon as it's put on a scene, without any way there.</summary>
public sealed class AdTest(PageHandler editPage) : Component
{
    protected override void OnCreated() => editPage.OnWillEnter(null);
}
