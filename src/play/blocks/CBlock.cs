using System.Numerics;
using SkiaSharp;

namespace Zephra;

/// <summary>
/// A block on the board. Subclasses override what they do differently. The other parts of this class hold its looks, its hits, and its
/// movement.
/// </summary>
public abstract partial class CBlock : Component, IFrame, ICollisionListener
{
    protected int life, x, height;

    protected CBlock() => Motion = new(this);

    protected static GameManager Game => GameManager.Instance;

    // ---- Parts ----

    public Picture Picture { get; } = new((string?)null) { TakesPointer = false };
    public Label? TextLife { get; init; } = BlockParts.Number();
    public Collider Collider { get; init; } = Collider.Box(BlockParts.Brick.X, BlockParts.Brick.Y);
    public BlockMotion Motion { get; }

    /// <summary>The pictures over the brick: the flash of a hit, the flash of a power ball's hit, and the mark of a firecracker.</summary>
    public Picture[] DamagePictures { get; init; } = BlockParts.Damage();

    /// <summary>The object that lies on the brick, such as a lock or a chain. It appears and disappears with the brick.</summary>
    public SceneObject? Cover { get; protected set; }

    /// <summary>Builds the object that the pool keeps.</summary>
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

    /// <summary>Builds the object that lies on the brick, usually from the type's other sprites. Null if the type has none.</summary>
    protected virtual SceneObject? BuildCover(string[] pictures) => pictures.Length == 0 ? null : BlockParts.Cover(pictures);

    // ---- State ----

    /// <summary>The block's position in the level's list of tiles.</summary>
    public int Index { get; private set; }
    public int BaseX { get; private set; }
    public int BaseHeight { get; private set; }
    public int X => x;

    /// <summary>The current row. 0 is the row on the ground.</summary>
    public int Height => height;

    /// <summary>Whether the block was broken or removed.</summary>
    public bool IsRemove { get; protected set; }

    /// <summary>Whether an effect that is under way will remove the block.</summary>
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

    /// <summary>How many cells the block slides to the right, or to the left if negative.</summary>
    public int MoveRange { get; private set; }

    /// <summary>1 if the block rotates clockwise, -1 if counter-clockwise.</summary>
    public int RotDir { get; protected set; }

    /// <summary>The speed at which the block rotates, in degrees per physics step.</summary>
    public virtual float TurnPerStep => 3;

    /// <summary>The number of the colour that shows the block's life, from 1 to 6. 0 until it has been set.</summary>
    public int BgIndex { get; private set; }

    /// <summary>The life before the last shot, for undo. -1 before the first shot.</summary>
    public int PrevLife { get; private set; }

    /// <summary>Whether the block can be damaged.</summary>
    public bool IsOpen { get; protected set; } = true;

    /// <summary>Whether the block stays where it is when the rows move down.</summary>
    public virtual bool IsFixed => Kind.IsFixed;

    int Span => Kind.Span;

    /// <summary>Returns the size of a cell on a board at full size.</summary>
    public static Vector2 GetSize() => new(Board.CellWidth, Board.CellHeight);

    /// <summary>The column of the cell around which a power ball or a laser ball hits other blocks.</summary>
    public virtual int HitX => x;
    public virtual int HitY => height;
    public virtual Vector2 HitPosition => Owner.WorldPosition;

    public bool HasMoveRange => MoveRange != 0;
    public bool HasRotationDir => RotDir != 0;
    public bool HasAnim => HasMoveRange || HasRotationDir;
    public bool IsHide => !IsRemove && !Picture.Enabled;

    /// <summary>The centre of the block, also of one that covers several cells.</summary>
    public Vector2 Position => Owner.WorldCenter;

    // ---- Start ----

    /// <summary>Takes life, type and motion from the level's tile.</summary>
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

    /// <summary>Puts the block into its cell. Called after the tile has been set.</summary>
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

    /// <summary>Sets the block's first look and state. Called once it's on the board.</summary>
    public virtual void SetInfo()
    {
        if (!Kind.IsColored) ShowPicture();
    }

    public virtual void SetLayer() => Collider.Layer = Board.BlockLayer;

    public virtual void ChangeInfoPerTurn(int info) { }
    public virtual void SetReadyBooster() { }

    // ---- Undo ----

    public virtual void SetUndoData() => PrevLife = life;

    /// <summary>Gives the block the state that it had before the shot.</summary>
    public virtual void Undo()
    {
        life = PrevLife;
        ShowLife();
        IsWillRemove = false;
        IsRemove = life < 1;
        InitDamageSprite();
    }
}
