namespace Zephra;

/// <summary>Opens a page when it's added to a scene, so that the page can be tried by itself.</summary>
public sealed class AdTest(PageHandler editPage) : Component
{
    protected override void OnCreated() => editPage.OnWillEnter(null);
}
