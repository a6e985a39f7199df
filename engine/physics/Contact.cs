namespace Zephra.Engine;

/// <summary>
/// A circle touches a polygon: where its centre is, where they touch, and the unit normal from the polygon to the circle.
/// </summary>
public readonly record struct Contact(Polygon Polygon, Vec Center, Vec Point, Vec Normal);
