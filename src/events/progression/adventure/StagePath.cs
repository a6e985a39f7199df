using System.Numerics;

namespace Zephra;

/// <summary>The places on a stage's board between which the fox cub walks. In canvas units from the board's middle; y points up.</summary>
public sealed record StagePath(string Picture)
{
    public static readonly StagePath[] All =
    [
        new("img_adventure_board_1")
        {
            Door = new(275, -265), Chest = new(15, 256),
            Rests = [new(100, -265), new(-5, -83), new(30, 99), new(-113, 281)],
            Walls = [new(10, -323), new(100, -141), new(-90, 41)],
            Arrival = [new(Gait.Move, 100, -265, 1, IsLeft: true)],
            Walks =
            [
                [new(Gait.Move, -122, -265, 1, IsLeft: true), new(Gait.Up, -122, -83, 1), new(Gait.Move, -5, -83, 0.75f)],
                [new(Gait.Move, 206, -83, 1), new(Gait.Up, 206, 99, 1), new(Gait.Move, 30, 99, 1, IsLeft: true)],
                [new(Gait.Move, -229, 99, 1.25f, IsLeft: true), new(Gait.Up, -229, 281, 1), new(Gait.Move, -113, 281, 0.75f)],
            ],
            Departure = [new(Gait.Move, 140, 281, 1.25f)],
        },
        new("img_adventure_board_2")
        {
            Door = new(-275, -277), Chest = new(0, 280), IsChestGlowing = true,
            Rests = [new(-145, -277), new(238, -92), new(-50, -92), new(-248, 93), new(15, 93), new(190, 278)],
            Walls = [new(40, -335), new(160, -150), new(-150, -150), new(-177, 35), new(125, 35)],
            Arrival = [new(Gait.Move, -145, -277, 1)],
            Walks =
            [
                [new(Gait.Move, 238, -277, 2), new(Gait.Up, 238, -92, 1)],
                [new(Gait.Move, 110, -92, 0.5f, IsLeft: true), new(Gait.Jump, -50, -92, 0.5f, IsLeft: true)],
                [new(Gait.Move, -248, -92, 0.75f, IsLeft: true), new(Gait.Up, -248, 93, 1)],
                [new(Gait.Move, -145, 93, 0.5f), new(Gait.Jump, 15, 93, 0.5f)],
                [new(Gait.Move, 238, 93, 1), new(Gait.Up, 238, 278, 1), new(Gait.Move, 190, 278, 0.5f, IsLeft: true)],
            ],
        },
    ];

    /// <summary>Where the cub rests before the first level, and after each level.</summary>
    public required Vector2[] Rests { get; init; }

    /// <summary>Where the cub is before it comes in.</summary>
    public required Vector2 Door { get; init; }
    public required CharacterAnimation[] Arrival { get; init; }

    /// <summary>The cub's way from each resting place to the next one.</summary>
    public required CharacterAnimation[][] Walks { get; init; }

    /// <summary>The cub's way out, to the next stage.</summary>
    public CharacterAnimation[] Departure { get; init; } = [];

    /// <summary>Where the wall of each level stands on the ground.</summary>
    public required Vector2[] Walls { get; init; }

    public required Vector2 Chest { get; init; }
    public bool IsChestGlowing { get; init; }
}
