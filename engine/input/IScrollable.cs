using System.Numerics;

namespace Zephra.Engine;

/// Wheel steps, up is positive.
public interface IScrollable { void OnWheel(Vector2 steps); }
