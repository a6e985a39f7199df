using System.Numerics;

namespace Zephra;

/// The measures of the play field, in world units around its middle.
public static class Board
{
    public const float CellWidth = 0.62f, CellHeight = 0.47f;

    /// Inner faces of the walls. The gap beside nine columns is narrower than a ball.
    public const float Side = 2.915f, Ceiling = 4.31f;

    /// The face that balls land on, and the height of the lowest row's middle.
    public const float Ground = -3.88f, LowestRow = -3.455f;

    /// Where balls wait: they rest on the ground.
    public const float LaunchHeight = Ground + BallRadius;

    /// The launch point stays between these on both sides of the middle.
    public const float LaunchRange = 2.7f;

    public const float BallRadius = 0.07f, BallSpeed = 9.5f;

    /// What casts and colliders are told apart by.
    public const int WallLayer = 1, BlockLayer = 2, PickupLayer = 4;

    /// Sprites of balls, guide and launcher are drawn for 100 pixels a unit, tokens for 113.
    public const float BallPixels = 100, TokenPixels = 113;

    public static Vector2 InUnits(this Sprite sprite, float pixelsPerUnit = BallPixels) => sprite.Native / pixelsPerUnit;
}
