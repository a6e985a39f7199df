namespace Zephra.Engine;

/// <summary>
/// Receives taps on its object: the pointer is pressed and released there, and drags nothing. It also receives taps on descendants that
/// have no nearer active ITappable. If an object has several, each receives the tap.
/// </summary>
public interface ITappable { void OnTap(Touch touch); }
