namespace Zephra.Engine;

/// <summary>
/// Where a circle on its way meets a polygon: the fraction of the way, from 0 to 1, and the normal towards the circle. If the circle is
/// inside the polygon at the start, Depth is how far it must be pushed out along the normal.
/// </summary>
readonly record struct Hit(double Fraction, Vec Normal, double Depth);
