using System.Numerics;

namespace Zephra.Engine;

/// <summary>The steps of the mouse wheel. Up is positive.</summary>
public interface IScrollable { void OnWheel(Vector2 steps); }
