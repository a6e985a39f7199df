namespace Zephra.Engine;

/// Hears a press and release on the same object without a drag between them.
public interface ITappable { void OnTap(Touch touch); }
