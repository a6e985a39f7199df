using System.Numerics;

namespace Zephra.Engine;

/// <summary>Wheel steps, up is positive.</summary>
public interface IScrollable { void OnWheel(Vector2 steps); }
