using System.Numerics;

namespace Zephra;

/// <summary>The board's dimensions, in world units. Coordinates count from the centre of the world.</summary>
public static class Board
{
    public const float CellWidth = 0.62f, CellHeight = 0.47f;

    /// <summary>
    /// The distance of the side walls from the centre, and the y coordinate of the ceiling. With nine columns of blocks, the gap beside
    /// them is too narrow for a ball.
    /// </summary>
    public const float Side = 2.915f, Ceiling = 4.31f;

    /// <summary>The y coordinates of the ground, on which balls land, and of the centre of the lowest row.</summary>
    public const float Ground = -3.88f, LowestRow = -3.455f;

    /// <summary>The y coordinate of the centre of balls that rest on the ground.</summary>
    public const float LaunchHeight = Ground + BallRadius;

    /// <summary>The largest distance of the launch point from the centre, to either side.</summary>
    public const float LaunchRange = 2.7f;

    public const float BallRadius = 0.07f, BallSpeed = 9.5f;

    /// <summary>The physics layers of colliders. A cast names the layers that it can hit.</summary>
    public const int WallLayer = 1, BlockLayer = 2, PickupLayer = 4;

    /// <summary>The number of sprite pixels in a world unit: for balls, guide line and launcher, and for tokens.</summary>
    public const float BallPixels = 100, TokenPixels = 113;

    public static Vector2 InUnits(this Sprite sprite, float pixelsPerUnit = BallPixels) => sprite.Native / pixelsPerUnit;
}
