using System.Numerics;

namespace Zephra;

/// <summary>The measures of the play field, in world units around its middle.</summary>
public static class Board
{
    public const float CellWidth = 0.62f, CellHeight = 0.47f;

    /// <summary>Inner faces of the walls. The gap beside nine columns is narrower than a ball.</summary>
    public const float Side = 2.915f, Ceiling = 4.31f;

    /// <summary>The face that balls land on, and the height of the lowest row's middle.</summary>
    public const float Ground = -3.88f, LowestRow = -3.455f;

    /// <summary>Where balls wait: they rest on the ground.</summary>
    public const float LaunchHeight = Ground + BallRadius;

    /// <summary>The launch point stays between these on both sides of the middle.</summary>
    public const float LaunchRange = 2.7f;

    public const float BallRadius = 0.07f, BallSpeed = 9.5f;

    /// <summary>What casts and colliders are told apart by.</summary>
    public const int WallLayer = 1, BlockLayer = 2, PickupLayer = 4;

    /// <summary>Sprites of balls, guide and launcher are drawn for 100 pixels a unit, tokens for 113.</summary>
    public const float BallPixels = 100, TokenPixels = 113;

    public static Vector2 InUnits(this Sprite sprite, float pixelsPerUnit = BallPixels) => sprite.Native / pixelsPerUnit;
}
