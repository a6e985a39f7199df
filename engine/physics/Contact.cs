namespace Zephra.Engine;

/// A circle touches a polygon: where its centre is, where they touch, and the unit normal from the polygon to the circle.
public readonly record struct Contact(Polygon Polygon, Vec Center, Vec Point, Vec Normal);
