namespace Zephra.Engine;

/// <summary>Receives taps on its object: the pointer is pressed and released there without being dragged.</summary>
public interface ITappable { void OnTap(Touch touch); }
