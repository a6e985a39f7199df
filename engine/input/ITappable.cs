namespace Zephra.Engine;

/// <summary>Hears a press and release on the same object without a drag between them.</summary>
public interface ITappable { void OnTap(Touch touch); }
