/*
 * Connects the generic screen parent to PageManager's registry of pages.
 */
namespace QarthModule.Lumio;

public sealed class PageParent() : ScreenParent<PageHandler>(PageManager.Add, PageManager.Remove);
