using System.Numerics;
using SkiaSharp;

namespace Zephra;

/// <summary>
/// A brick of the board. The kinds override what they do differently. Its other files say how it looks, what hits do to it, and how it
/// moves over the board's cells.
/// </summary>
public abstract partial class CBlock : Component, IFrame, ICollisionListener
{
    protected static GameManager Game => GameManager.Instance;

    protected int life, x, height;

    protected CBlock() => Motion = new(this);

    // ---- What it is made of ----

    public Picture Picture { get; } = new((string?)null) { TakesPointer = false };
    public Label? TextLife { get; init; } = BlockParts.Number();
    public Collider Collider { get; init; } = Collider.Box(BlockParts.Brick.X, BlockParts.Brick.Y);
    public BlockMotion Motion { get; }

    /// <summary>Over the brick: the flash of a hit, the flash of a power ball's hit, the mark of a firecracker.</summary>
    public Picture[] DamagePictures { get; init; } = BlockParts.Damage();

    /// <summary>What lies on brick and number; it comes and goes with the brick.</summary>
    public SceneObject? Cover { get; protected set; }

    /// <summary>The object that the pool keeps.</summary>
    public virtual SceneObject Build(BlockKind kind)
    {
        string[] pictures = kind.PicturesAt(1);
        Picture.Name = pictures.FirstOrDefault();
        Cover = BuildCover([.. pictures.Skip(1)]);
        var made = BlockParts.OfBrickSize(kind.Template, [Picture, .. DamagePictures]);
        if (TextLife != null) made.Add(BlockParts.Around(TextLife));
        if (Cover != null) made.Add(Cover);
        made.Add(Collider);
        made.Add(Motion);
        made.Add(this);
        return made;
    }

    /// <summary>What lies on the brick: the kind's other pictures, unless a block draws its own.</summary>
    protected virtual SceneObject? BuildCover(string[] pictures) => pictures.Length == 0 ? null : BlockParts.Cover(pictures);

    // ---- What it is ----

    /// <summary>The position in the level's tiles.</summary>
    public int Index { get; private set; }
    public int BaseX { get; private set; }
    public int BaseHeight { get; private set; }
    public int X => x;

    /// <summary>The row it's in now; 0 is the row on the ground.</summary>
    public int Height => height;

    /// <summary>Broken or removed.</summary>
    public bool IsRemove { get; protected set; }

    /// <summary>An effect on its way will remove it.</summary>
    public bool IsWillRemove { get; set; }
    public int BaseLife { get; private set; }
    public int Life => life;

    public TileType TT
    {
        get;
        protected set
        {
            field = value;
            Kind = value.Kind;
        }
    } = TileType.NONE;

    public BlockKind Kind { get; private set; } = TileType.NONE.Kind;

    /// <summary>Cells that it slides to the right, or to the left when negative.</summary>
    public int MoveRange { get; private set; }

    /// <summary>1 turns clockwise, -1 the other way.</summary>
    public int RotDir { get; protected set; }

    /// <summary>Degrees in a physics step.</summary>
    public virtual float TurnPerStep => 3;

    /// <summary>The colour step last shown, 1 to 6; 0 before the first.</summary>
    public int BgIndex { get; private set; }

    /// <summary>The life at the last shot, for undo; -1 when there was no shot yet.</summary>
    public int PrevLife { get; private set; }

    /// <summary>Can be hurt.</summary>
    public bool IsOpen { get; protected set; } = true;

    /// <summary>Doesn't come down with the rows.</summary>
    public virtual bool IsFixed => Kind.IsFixed;

    int Span => Kind.Span;

    /// <summary>Of a cell, on a board at full size.</summary>
    public static Vector2 GetSize() => new(Board.CellWidth, Board.CellHeight);

    /// <summary>The cell that counts when a neighbour looks for it.</summary>
    public virtual int HitX => x;
    public virtual int HitY => height;
    public virtual Vector2 HitPosition => Position;

    public bool HasMoveRange => MoveRange != 0;
    public bool HasRotationDir => RotDir != 0;
    public bool HasAnim => HasMoveRange || HasRotationDir;
    public bool IsHide => !IsRemove && !Picture.Enabled;

    /// <summary>The middle, also of a block that is larger than its cell.</summary>
    public Vector2 Position => Owner.WorldCenter;

    // ---- Start ----

    /// <summary>Life, kind and motion from the level.</summary>
    public virtual void SetInfo(TileData tile)
    {
        life = BaseLife = (int)MathF.Ceiling(tile.life * GameMode.Current.LifeFactor);
        TT = tile.type;
        MoveRange = tile.moveRange;
        RotDir = tile.rotDir;
        IsRemove = IsWillRemove = false;
        PrevLife = -1;
        SizeNumber();
        ShowLife();
    }

    /// <summary>Its cell. Comes after the tile's info.</summary>
    public void Init(int index, int x, int height, int baseHeight)
    {
        Index = index;
        BaseX = this.x = x;
        BaseHeight = baseHeight;
        this.height = height;
        BgIndex = 0;
        Owner.Name = $"{x}/{baseHeight}";
        Owner.Rotation = 0;
        if (TextLife != null) TextLife.Owner.Rotation = 0;
        Picture.Color = SKColors.White;
        SetLayer();
        Motion.Begin();
        InitDamageSprite();
        if (height < Game.VisibleHeight) Show();
        else Hide();
    }

    /// <summary>Called once the whole board stands.</summary>
    public virtual void SetInfo()
    {
        if (!Kind.IsColored) ShowPicture();
    }

    public virtual void SetLayer() => Collider.Layer = Board.BlockLayer;

    public virtual void ChangeInfoPerTurn(int info) { }
    public virtual void SetReadyBooster() { }

    // ---- Undo ----

    public virtual void SetUndoData() => PrevLife = life;

    /// <summary>Makes the block what it was at the shot.</summary>
    public virtual void Undo()
    {
        life = PrevLife;
        ShowLife();
        IsWillRemove = false;
        IsRemove = life < 1;
        InitDamageSprite();
    }
}
