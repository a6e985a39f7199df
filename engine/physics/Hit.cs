namespace Zephra.Engine;

/// <summary>
/// The place at which a moving circle hits a polygon: the fraction of the circle's path, from 0 to 1, and the normal towards the circle. If
/// the circle is inside the polygon at the start, Depth is the distance by which it must be pushed out along the normal.
/// </summary>
readonly record struct Hit(double Fraction, Vec Normal, double Depth);
