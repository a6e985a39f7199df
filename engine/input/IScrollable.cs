using System.Numerics;

namespace Zephra.Engine;

/// <summary>Receives the steps of the mouse wheel. Up is positive.</summary>
public interface IScrollable { void OnWheel(Vector2 steps); }
