using System.Numerics;

namespace Zephra;

/// <summary>The board's dimensions, in world units from its centre.</summary>
public static class Board
{
    public const float CellWidth = 0.62f, CellHeight = 0.47f;

    /// <summary>
    /// The inner faces of the side walls and of the ceiling. The gap beside nine columns of blocks is narrower than a ball.
    /// </summary>
    public const float Side = 2.915f, Ceiling = 4.31f;

    /// <summary>The surface on which balls land, and the centre of the lowest row.</summary>
    public const float Ground = -3.88f, LowestRow = -3.455f;

    /// <summary>The height of waiting balls: they rest on the ground.</summary>
    public const float LaunchHeight = Ground + BallRadius;

    /// <summary>How far the launch point may be from the centre, to both sides.</summary>
    public const float LaunchRange = 2.7f;

    public const float BallRadius = 0.07f, BallSpeed = 9.5f;

    /// <summary>The physics layers, by which casts choose what they hit.</summary>
    public const int WallLayer = 1, BlockLayer = 2, PickupLayer = 4;

    /// <summary>Pixels per world unit: for sprites of balls, guide line and launcher, and for those of tokens.</summary>
    public const float BallPixels = 100, TokenPixels = 113;

    public static Vector2 InUnits(this Sprite sprite, float pixelsPerUnit = BallPixels) => sprite.Native / pixelsPerUnit;
}
