namespace Zephra.Engine;

/// <summary>Is told when the pointer is pressed and released on its object without being dragged.</summary>
public interface ITappable { void OnTap(Touch touch); }
