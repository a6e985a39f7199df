namespace Zephra.Engine;

/// <summary>
/// Where on its way, 0 to 1, a circle meets a polygon, with the normal towards the circle. Depth is how far it must be pushed along the
/// normal when it already is inside at the start.
/// </summary>
readonly record struct Hit(double Fraction, Vec Normal, double Depth);
