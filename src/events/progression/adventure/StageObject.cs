namespace Zephra;

/// <summary>The board of a stage: the way to its chest, a wall for each level, and the cub that walks from wall to wall.</summary>
public sealed class StageObject : Component
{
    const float PictureWidth = 640, PictureHeight = 780;

    /// <summary>How far the centre of the picture is below the centre of the board, in canvas units.</summary>
    const float PictureDrop = 10;

    readonly StagePath path;
    readonly LevelObject[] levels;
    readonly CharacterObject character;

    public StageObject(SceneObject page, StagePath path)
    {
        this.path = path;
        page.Put(new(path.Picture) { this }, 0, 0, Canvas.Width, Canvas.Height);
        Owner.Picture(path.Picture, 0, 0, PictureWidth, PictureHeight).Owner.Position = new(0, -PictureDrop);
        levels = [.. path.Walls.Select(feet => new LevelObject(Owner, feet))];
        character = new(Owner);
    }

    /// <summary>Shows the stage as the player last saw it. If they have never seen it, the cub is still outside, at the door.</summary>
    public void SetStage(int prevClearCount, bool isNew, bool isReset)
    {
        for (int i = 0; i < levels.Length; i++) levels[i].Show(isCleared: i < prevClearCount);
        character.SetLocalPosition(isNew ? path.Door : path.Rests[prevClearCount]);
        if (isReset) character.Vanish();
    }

    public Task Opening() => character.Walk(path.Arrival);

    public async Task LevelClear(int clearCount)
    {
        await levels[clearCount - 1].Clear();
        await character.Walk(path.Walks[clearCount - 1]);
    }

    /// <summary>Lets the walls rise again, and puts the cub back to the beginning.</summary>
    public async Task ResetStage()
    {
        foreach (var level in levels) level.Reset();
        character.SetLocalPosition(path.Rests[0]);
        character.Vanish();
        await character.Reset();
        character.SetIdle();
    }

    public Task ClearStage() => character.ClearStage();
    public void Rest() => character.SetIdle();
    public Task NextStage() => character.Walk(path.Departure);
}
