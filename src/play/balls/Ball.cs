using System.Numerics;

namespace Zephra;

/// <summary>A ball of the volley.</summary>
public sealed class Ball : Component, ICollisionListener
{
    /// <summary>After more contacts than this, it's checked whether the ball flies back and forth between two walls.</summary>
    const int ContactsToCheck = 5;

    /// <summary>
    /// If the x or the y part of the velocity is below Straight, the ball flies along an axis. That part is then set to Slant times the
    /// other part, so that the ball leaves the axis.
    /// </summary>
    const float Straight = 0.05f, Slant = -0.13f;

    /// <summary>
    /// A copy, or a piece of a split ball, flies off to the side of its source. Its direction is that of the source's velocity plus this
    /// sideways velocity, in world units per second.
    /// </summary>
    const float Spread = 2;

    const float ReturnSeconds = 0.3f, SailSeconds = 0.45f;

    /// <summary>On boards with more columns than this, balls are drawn smaller.</summary>
    const int OrdinaryWidth = 14;
    const float SmallScale = 0.875f;

    readonly Picture picture = new((string?)null) { TakesPointer = false };
    readonly DiscBody body = new(Board.BallRadius) { Enabled = false };

    /// <summary>The number of contacts since the ball's direction was last checked.</summary>
    int nothingCollisionCount;
    Action<Ball>? landed;

    public static SceneObject Build()
    {
        var ball = new Ball();
        return new SceneObject("Ball") { ball.picture, ball.body, ball };
    }

    static GameManager Game => GameManager.Instance;

    /// <summary>Whether the ball is flying.</summary>
    public bool IsMove => body.Enabled;

    /// <summary>Whether the ball was created in this volley, by a copy token or a split. It disappears when it lands.</summary>
    public bool IsCopyBall { get; private set; }

    /// <summary>Whether the ball has been copied in this volley.</summary>
    public bool UseCopy { get; set; }

    public BallType Type { get; private set; }

    /// <summary>The type to which the ball returns after the turn.</summary>
    public BallType OriginType { get; private set; }

    public Vector2 Velocity => body.Velocity;

    /// <summary>The direction of the ball's last launch. Copies have the direction of their source.</summary>
    public Vector2 CurDir { get; private set; }

    public Vector2 Position
    {
        get => body.Position;
        set => body.Position = value;
    }

    public bool IsShow => picture.Enabled;

    public BallLook Look { get; private set; } = BallLook.Of("");
    public BallTrail Trail { get; } = new();

    public void SetVisible(bool visible) => picture.Enabled = visible;

    /// <summary>Sets the ball's drawing order. Balls with a higher value are drawn over the others.</summary>
    public void ChangeOrderInLayer(int layer) => Owner.Order = layer;

    /// <summary>Makes the ball wait for its launch: invisible and at rest.</summary>
    public void Init(BallType type)
    {
        Reset(type, isCopy: false);
        SetVisible(false);
        body.Enabled = false;
    }

    void Reset(BallType type, bool isCopy)
    {
        ForgetReturn();
        Owner.Scale = new(Game.Width > OrdinaryWidth ? SmallScale : 1);
        nothingCollisionCount = 0;
        IsCopyBall = isCopy;
        UseCopy = false;
        body.IsHeld = false;
        OriginType = type;
        SetBallType(type);
    }

    /// <summary>Sets the ball's power and its picture.</summary>
    public void SetBallType(BallType type)
    {
        Type = type;
        SetSprite();
    }

    public void ChangeOriginType(BallType type) => OriginType = type;

    public void SetSprite() => Show(Type switch
    {
        BallType.LASER => "obj_ball_laser",
        BallType.BOOSTER => "obj_ball_power",
        BallType.TRIOBALL => "obj_ball_trio",
        BallType.TRIOBALL_PIECE => "obj_ball_trio_piece",
        BallType.FLAME => "obj_img_ball_flame",
        BallType.BUBBLE => "obj_ball_bubble",
        BallType.BUBBLE_USED or BallType.ADD5 => "obj_ball",
        _ => Game.BallSpriteName,
    });

    public void Show(string sprite)
    {
        if (picture.Name == sprite) return;
        picture.Name = sprite;
        Look = BallLook.Of(sprite);
        if (picture.Sprite is { } found) Owner.Size = found.InUnits();
    }

    // ---- Flight ----

    public void Move(Vector2 direction)
    {
        ForgetReturn();
        SetVisible(true);
        nothingCollisionCount = 0;
        body.Enabled = true;
        CurDir = direction;
        body.Velocity = direction * Board.BallSpeed;
    }

    /// <summary>Makes this ball a copy of a flying one, and lets it fly off to the right of its source.</summary>
    public void Copy(Ball source)
    {
        Reset(BallType.NORMAL, isCopy: true);
        Show("obj_copied");
        FlyBeside(source, Spread);
    }

    /// <summary>Makes this ball a piece of one that splits.</summary>
    public void TrioBallCopy(Ball source, float side)
    {
        Reset(BallType.TRIOBALL_PIECE, isCopy: true);
        FlyBeside(source, side * Spread);
    }

    void FlyBeside(Ball source, float sideways)
    {
        Owner.WorldPosition = source.Position;
        var way = source.Velocity + new Vector2(sideways, 0);
        Move(Vector2.Normalize(way));
        CurDir = source.CurDir;
    }

    /// <summary>Sends a flying ball upwards, at random to the left or to the right.</summary>
    public void MoveToUp()
    {
        int side = Game.Random.Next(2) == 0 ? -1 : 1;
        float up = Math.Abs(Velocity.Y) / Board.BallSpeed;
        body.Velocity = Vector2.Normalize(new(side, up)) * Board.BallSpeed;
    }

    void ICollisionListener.OnContact(in BodyContact contact)
    {
        if (!IsMove) return;
        if (++nothingCollisionCount > ContactsToCheck) KeepFromShuttling();
        if (Type != BallType.TRIOBALL) return;
        SetBallType(BallType.TRIOBALL_PIECE);
        Game.CreateTrioBallPiece(this);
    }

    /// <summary>Changes the direction of a ball that flies back and forth between two walls: otherwise it would never land.</summary>
    void KeepFromShuttling()
    {
        nothingCollisionCount = 0;
        var way = Velocity;
        if (Math.Abs(way.X) < Straight) way.X = way.Y * Slant;
        else if (Math.Abs(way.Y) < Straight) way.Y = way.X * Slant;
        else return;
        body.Velocity = Vector2.Normalize(way) * Board.BallSpeed;
    }

    // ---- Landing ----

    /// <summary>Ends the flight, and puts the ball on the ground.</summary>
    public void Stop()
    {
        body.Enabled = false;
        Owner.Y = 0;
    }

    public void StopInPlace() => body.Enabled = false;

    /// <summary>
    /// Moves the ball to a position and then calls back. If the ball is sent elsewhere on its way, only the first callback is called.
    /// </summary>
    public void MoveToEndPoint(Vector2 place, Action<Ball>? landed = null)
    {
        this.landed ??= landed;
        Return(Owner.MoveInWorldTo(place, ReturnSeconds));
    }

    /// <summary>Flies slowly to a position, in an arc.</summary>
    public void SailToEndPoint(Vector2 place, float delay)
    {
        var from = Owner.WorldPosition;
        Return(Tween.Number(0, 1, SailSeconds, part =>
        {
            float across = part * (1 + part) / 2; // first down, then to the side
            Owner.WorldPosition = new(float.Lerp(from.X, place.X, across), float.Lerp(from.Y, place.Y, part));
        }).Ease(Ease.InOutSine).After(delay));
    }

    void Return(Tween way)
    {
        Tween.Kill(this);
        way.InSteps().Id(this).Then(() =>
        {
            var tell = landed;
            landed = null;
            tell?.Invoke(this);
        });
    }

    void ForgetReturn()
    {
        Tween.Kill(this);
        landed = null;
    }

    public void Pause()
    {
        body.IsHeld = true;
        Tween.Pause(this);
    }

    public void Resume()
    {
        body.IsHeld = false;
        Tween.Play(this);
    }
}
