using System.Numerics;
using SkiaSharp;

namespace Zephra;

/// A brick of the board. The kinds override what they do differently.
public abstract class CBlock : Component, IFrame, ICollisionListener
{
    protected const float ShowSeconds = 0.5f;
    const float RowMoveSeconds = 0.5f, LeaveSeconds = 0.3f, ArriveSeconds = 0.25f, ArriveHeight = 1.3f;

    const float FlashSeconds = 0.05f;

    /// The size of three digits, as a share of one or two.
    const float LongNumber = 0.84f;

    protected static GameManager Game => GameManager.Instance;

    protected int life, x, height;
    Tween? changingRow;
    Picture? flash;
    float flashLeft;
    bool isLongNumber;

    protected CBlock() => Motion = new(this);

    // ---- What it is made of ----

    public Picture Picture { get; } = new((string?)null) { TakesPointer = false };
    public Label? TextLife { get; init; } = BlockParts.Number();
    public Collider Collider { get; init; } = Collider.Box(BlockParts.Brick.X, BlockParts.Brick.Y);
    public BlockMotion Motion { get; }

    /// Over the brick: the flash of a hit, the flash of a power ball's hit, the mark of a firecracker.
    public Picture[] DamagePictures { get; init; } = BlockParts.Damage();

    /// What lies on brick and number; it comes and goes with the brick.
    public SceneObject? Cover { get; protected set; }

    /// The object that the pool keeps.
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

    /// From the pictures that lie on the lowest one.
    protected virtual SceneObject? BuildCover(string[] pictures) => pictures.Length == 0 ? null : BlockParts.Cover(pictures);

    // ---- What it is ----

    /// The position in the level's tiles.
    public int Index { get; private set; }
    public int BaseX { get; private set; }
    public int BaseHeight { get; private set; }
    public int X => x;

    /// The row it's in now; 0 is the row on the ground.
    public int Height => height;

    /// Broken or removed.
    public bool IsRemove { get; protected set; }

    /// An effect on its way will remove it.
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

    /// Cells that it slides to the right, or to the left when negative.
    public int MoveRange { get; private set; }

    /// 1 turns clockwise, -1 the other way.
    public int RotDir { get; protected set; }

    /// Degrees in a physics step.
    public virtual float TurnPerStep => 3;

    /// The colour step last shown, 1 to 6; 0 before the first.
    public int BgIndex { get; private set; }

    /// The life at the last shot, for undo; -1 when there was no shot yet.
    public int PrevLife { get; private set; }

    /// Can be hurt.
    public bool IsOpen { get; protected set; } = true;

    /// Doesn't come down with the rows.
    public virtual bool IsFixed => Kind.IsFixed;

    int Span => Kind.Span;

    /// The cell that counts when a neighbour looks for it.
    public virtual int HitX => x;
    public virtual int HitY => height;
    public virtual Vector2 HitPosition => Position;

    public bool HasMoveRange => MoveRange != 0;
    public bool HasRotationDir => RotDir != 0;
    public bool HasAnim => HasMoveRange || HasRotationDir;
    public bool IsHide => !IsRemove && !Picture.Enabled;

    /// The middle, also of a block that is larger than its cell.
    public Vector2 Position => Owner.WorldCenter;

    // ---- Start ----

    /// Life, kind and motion from the level.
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

    /// Its cell. Comes after the tile's info.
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
        Collider.Layer = Layer;
        Motion.Begin();
        InitDamageSprite();
        if (height < Game.VisibleHeight) Show();
        else Hide();
    }

    /// Once the whole board stands.
    public virtual void SetInfo()
    {
        if (!Kind.IsColored) ShowPicture();
    }

    /// Pickups and portals stay out of the way of aiming.
    protected virtual int Layer => Board.BlockLayer;

    public virtual void ChangeInfoPerTurn(int info) { }
    public virtual void SetReadyBooster() { }

    // ---- Looks ----

    public virtual void SetSprite(int index)
    {
        BgIndex = index;
        if (Kind.IsColored) ShowPicture();
    }

    void ShowPicture() => ShowSprite(Kind.PicturesAt(BgIndex)[0]);

    protected void ShowSprite(string name)
    {
        Picture.Name = name;
        if (TextLife != null && NumberPlate is { Text: { } place }) BlockParts.PlaceNumber(TextLife, place, BgIndex);
    }

    /// The picture that says where the number goes.
    protected virtual Sprite? NumberPlate => Picture.Sprite;

    protected void ShowLife()
    {
        TextLife?.SetNumber(life);
        if (life > 99 != isLongNumber) SizeNumber();
    }

    void SizeNumber()
    {
        isLongNumber = life > 99;
        if (TextLife == null) return;
        Tween.Complete(TextLife.Owner); // a pulse would end in the old size
        TextLife.Owner.Scale = new((isLongNumber ? LongNumber : 1) / Canvas.PerUnit);
    }

    void ShowLifeColor()
    {
        int step = GameManager.GetSpriteIndex((float)life / Game.blockMaxLife);
        if (step != BgIndex) SetSprite(step);
    }

    public void InitDamageSprite()
    {
        foreach (var picture in DamagePictures) picture.Enabled = false;
    }

    public void ShowFireCrackerDamage()
    {
        if (DamagePictures.Length >= 3) DamagePictures[2].Enabled = true;
    }

    public void ShowDamageEffect()
    {
        if (DamagePictures.Length == 0) return;
        EndFlash();
        flash = DamagePictures[Game.boosterHandler.IsUseBooster && DamagePictures.Length > 1 ? 1 : 0];
        flash.Sprite = Picture.Sprite;
        flash.Enabled = true;
        flashLeft = FlashSeconds;
    }

    void EndFlash()
    {
        if (flash != null) flash.Enabled = false;
        flash = null;
    }

    public void OnFrame()
    {
        if (flash != null && (flashLeft -= Clock.FrameDelta) <= 0) EndFlash();
    }

    /// Draws a sprite as large as the block on it, for drawings that lie in the world's own middle.
    public void DrawOn(SKCanvas canvas, Sprite? sprite)
    {
        var half = Owner.Size * Owner.Scale / 2;
        canvas.Save();
        canvas.Translate(Position.X, -Position.Y);
        canvas.RotateDegrees(-Owner.Rotation);
        sprite?.Draw(canvas, new(-half.X, -half.Y, half.X, half.Y));
        canvas.Restore();
    }

    /// Out of sight, above the visible rows.
    public void Hide()
    {
        SetCollider(false);
        SetVisible(false);
    }

    /// The rows have moved up, and this one out of view: it gets smaller on its way.
    public void Leave()
    {
        SetCollider(false);
        Owner.ScaleTo(0, LeaveSeconds).Id(this).Then(() =>
        {
            Hide();
            Owner.Scale = new(Game.BlockScale);
        });
    }

    public virtual void Show()
    {
        SetCollider(true);
        if (Picture.Enabled) return;
        SetVisible(true);
        foreach (var drawing in Owner.All<Drawable>())
        {
            if (drawing is not IColored { Color: var color } colored || !drawing.IsOn) continue;
            Tween.Kill(drawing);
            colored.Color = color.WithAlpha(0);
            colored.AlphaTo(1, ShowSeconds).Beside();
        }
    }

    /// At a level's start: falls into its row, and can be seen from then on.
    public void Arrive(float delay)
    {
        Owner.DrawnAside = new(0, ArriveHeight);
        Tween.Number(ArriveHeight, 0, ArriveSeconds, above => Owner.DrawnAside = Owner.DrawnAside with { Y = above }).After(delay).On(this);
        foreach (var drawing in Owner.All<Drawable>())
        {
            if (drawing is not IColored colored || !drawing.IsOn) continue;
            Tween.Complete(drawing);
            float alpha = colored.Color.Alpha / 255f;
            colored.Color = colored.Color.WithAlpha(0);
            colored.AlphaTo(alpha, ArriveSeconds).After(delay).Beside();
        }
    }

    /// A broken block stays on the board this way until the turn ends, so that undo can bring it back.
    public void SetTransparent(bool on)
    {
        SetCollider(!on);
        SetVisible(!on);
    }

    void SetVisible(bool on)
    {
        Picture.Enabled = on;
        TextLife?.Enabled = on;
        Cover?.Active = on;
        if (!on) InitDamageSprite();
    }

    public virtual void SetCollider(bool on) => Collider.Enabled = on;

    protected virtual void ShowCrash() => CreateBlockCrashEffect(this);

    public void CreateBlockCrashEffect(CBlock block)
    {
        if (block.BgIndex <= 0) return;
        var skin = Game.BlockParticleSprite;
        var crash = Game.ShowEffect(skin == null ? "BlockCrash" : "BlockCrash2", block.Position);
        if (skin == null) crash.Get<BlockCrashEffect>()!.SetColor(block.BgIndex);
        else crash.Get<BlockCrash2Effect>()!.SetTexture(skin);
    }

    // ---- Hits ----

    public virtual void OnContact(in Meeting meeting)
    {
        if (!IsOpen || meeting.Body.Get<Ball>() is not { } ball) return;
        HitBlock(ball.Type);
        if (ball.Type == BallType.BOOSTER) BoosterHit();
        else if (ball.Type == BallType.LASER) Crosslaser();
    }

    public virtual void OnOverlap(in Meeting meeting) { }

    /// A ball, or something that strikes like one.
    public virtual void HitBlock(BallType type)
    {
        if (!IsOpen || life < 1) return;
        BallTune.Play(type == BallType.BOOSTER);
        life -= type == BallType.FLAME ? 2 : 1;
        Game.stopBallHandler.Reset();
        ShowLife();
        ShowDamageEffect();
        ShowLifeColor();
        Game.SetCollisionCount();
        if (life < 1) BreakInPieces();
    }

    /// Damage of items and effects. It doesn't reach the hidden rows.
    public void DecreaseLife(int count)
    {
        if (!IsOpen || height >= Game.VisibleHeight) return;
        life -= count;
        ShowLife();
        Game.SetCollisionCount();
        if (life < 1) BreakInPieces();
        else PulseLife();
    }

    void PulseLife()
    {
        if (TextLife?.Owner is not { } text) return;
        Tween.Complete(text);
        new Sequence().Wait(0.1f).Append(text.ScaleTo(text.Scale * 1.5f, 0.25f)).Append(text.ScaleTo(text.Scale, 0.25f)).Id(text);
    }

    void BreakInPieces()
    {
        ShowCrash();
        Break(true);
    }

    /// Taken away without damage, closed or not. Whoever does it shows how it breaks.
    public void RemoveBlock(bool showScoreEffect)
    {
        life = 0;
        Break(showScoreEffect);
    }

    /// The end, whatever brought it. Kinds with a power let it loose here.
    protected virtual void Break(bool showScoreEffect)
    {
        IsRemove = true;
        Game.scoreHandler.UpdateScore(Position, showScoreEffect);
        Game.RemoveBlock(this);
    }

    /// The power ball strikes the cells around.
    public void BoosterHit()
    {
        if (Game.State == GameManager.STATE.UNDO) return;
        for (int row = HitY - 1; row <= HitY + 1; row++)
            for (int column = HitX - 1; column <= HitX + 1; column++)
                Strike(column, row);
    }

    /// The laser ball strikes row and column.
    public void Crosslaser()
    {
        var (column, row) = (HitX, HitY);
        for (int i = 0; i < Game.Width; i++) Strike(i, row);
        for (int i = 0; i < Game.VisibleHeight; i++) Strike(column, i);
        KzSoundHelper.PlayOnce("line");
        LineEffect.Shine("LaserLine", HitPosition);
        LineEffect.Shine("LaserLine", HitPosition, 90);
    }

    void Strike(int column, int row) => GetTarget(column, row)?.HitBlock(BallType.NORMAL);

    /// The other block that a strike on a cell reaches.
    protected CBlock? GetTarget(int column, int row) =>
        Game.GetSlot(column, row)?.Top is { IsRemove: false } block && block != this && block.Covers(column, row) ? block : null;

    /// Whether a strike on a cell reaches this block, which the cell belongs to.
    public virtual bool Covers(int column, int row) => true;

    // ---- Rows ----

    public virtual void MoveDown()
    {
        if (IsFixed) return;
        // Only a sliding block of ordinary size passes over others.
        bool canPass = HasMoveRange && Span == 1;
        for (int i = 0; i < Span && !canPass; i++)
            if (Game.IsExistBlock(x + i, height - 1)) return;
        ChangeRow(height - 1);
    }

    /// What doesn't come down again is given up when it leaves the view.
    public virtual void MoveUp(int count)
    {
        ChangeRow(height + count);
        if (IsFixed && height >= Game.VisibleHeight) RemoveBlock(false);
    }

    void ChangeRow(int row)
    {
        LeaveCells();
        height = row;
        if (!HasMoveRange) TakeCells();
        else if (Game.GetSlot(x, height) is { } slot) CoverCell(slot);
        MoveAnimation();
    }

    /// Rests in its cells, as far as they are in view.
    public void TakeCells()
    {
        for (int i = 0; i < Span * Span; i++)
        {
            if (Game.GetSlot(x + i % Span, height + i / Span) is not { } slot) continue;
            slot.Block = this;
            if (slot.MoveBlock != null) SetCollider(false);
        }
    }

    /// Clears only what is its own: another block may rest under a sliding one.
    void LeaveCells()
    {
        for (int i = 0; i < Span * Span; i++)
        {
            if (Game.GetSlot(x + i % Span, height + i / Span) is not { } slot) continue;
            if (slot.Block == this)
            {
                slot.Block = null;
                if (slot.MoveBlock != null) SetCollider(true);
            }
            if (slot.MoveBlock != this) continue;
            slot.MoveBlock = null;
            if (slot.Block is { IsRemove: false } resting) resting.SetCollider(true);
        }
    }

    void CoverCell(BlockSlot slot)
    {
        slot.MoveBlock = this;
        slot.Block?.SetCollider(false);
    }

    void MoveAnimation() =>
        changingRow = Owner.MoveYTo(height * Board.CellHeight * Game.BlockScale, RowMoveSeconds).InSteps().Id(this);

    public bool IsChangingRow => changingRow is { HasEnded: false };

    // ---- Motion ----

    /// A sliding block comes to another column.
    public void SlideOver(int column)
    {
        if (column == x && Game.GetSlot(x, height)?.MoveBlock == this) return;
        LeaveCells();
        x = column;
        if (Game.GetSlot(x, height) is { } slot) CoverCell(slot);
    }

    public void PlayAnimation()
    {
        Motion.Enabled = HasAnim;
        Tween.Play(this);
    }

    public void PauseAnimation()
    {
        Motion.Enabled = false;
        Tween.Pause(this);
    }

    public void KillAnimation()
    {
        Motion.Enabled = false;
        Tween.Kill(this);
    }

    // ---- Undo ----

    public virtual void SetUndoData() => PrevLife = life;

    /// As it was at the shot.
    public virtual void Undo()
    {
        life = PrevLife;
        ShowLife();
        IsWillRemove = false;
        IsRemove = life < 1;
        InitDamageSprite();
    }
}
