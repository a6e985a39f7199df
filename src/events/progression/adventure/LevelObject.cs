using System.Numerics;

namespace Zephra;

/// <summary>A wall on the adventure's board. Each wall stands for a level, and breaks when the level is cleared.</summary>
public sealed class LevelObject : Component
{
    const float Width = 62, Height = 118, CrashSeconds = 0.4f;

    readonly Picture wall = new("img_adventure_wall") { TakesPointer = false };
    readonly SceneObject shards = new("shards") { Scale = new(Canvas.PerUnit) };

    public LevelObject(SceneObject board, Vector2 feet)
    {
        var place = new SceneObject("wall", Width, Height) { wall, this, shards };
        place.Pivot = wall.Sprite!.Pivot;
        place.Position = feet;
        board.Add(place);
    }

    public void Show(bool isCleared)
    {
        wall.Enabled = !isCleared;
        Owner.Scale = Vector2.One;
    }

    public Task Clear()
    {
        wall.Enabled = false;
        KzSoundHelper.Play("weekend_wall");
        var crash = Pool.GetItem<BlockCrashEffect>("BlockCrash", shards);
        crash.Owner.Position = default;
        crash.SetColor();
        return After.Seconds(CrashSeconds);
    }

    /// <summary>Lets the wall pop up again.</summary>
    public void Reset()
    {
        if (wall.Enabled) return;
        wall.Enabled = true;
        Owner.Scale = default;
        Owner.ScaleTo(1, 0.2f).Ease(Ease.OutBack);
    }
}
