namespace Zephra.Engine;

/// <summary>
/// The contact of a circle with a polygon: the circle's centre, the point at which they touch, and the unit normal from the polygon to the
/// circle.
/// </summary>
public readonly record struct Contact(Polygon Polygon, Vec Center, Vec Point, Vec Normal);
