using SkiaSharp;

namespace Zephra;

/// <summary>The templates of effects on the board. All of them return themselves to the pool.</summary>
static class EffectTemplates
{
    static readonly SKColor[] leaf = [new(0xFFA6F06A), new(0xFF4FCB3A), new(0xFF2FA52C)];
    static readonly SKColor[] gold = [new(0xFFFFE88A), new(0xFFFFC02E), new(0xFFEE930F)];
    static readonly SKColor[] red = [new(0xFFFF8663), new(0xFFE8371A), new(0xFFFFC02E)];
    static readonly SKColor[] kraft = [new(0xFFF2CE9F), new(0xFFD9A066), new(0xFFB57A42)];
    static readonly SKColor[] steel = [new(0xFFEEF2FF), new(0xFFB3BEDD), new(0xFF8592BB)];
    static readonly SKColor[] aqua = [new(0xFF8DF3F5), new(0xFF26CFE0), new(0xFFFFF6E6)];

    public static void Register()
    {
        Templates.Add("BlockCrash", () => Crash(10, 260, shards => new BlockCrashEffect(shards)));
        Templates.Add("BlockCrash2", () => Crash(8, 260, pieces => new BlockCrash2Effect(pieces)));
        Templates.Add("DynamiteBlockCrash", () => Crash(8, 420, shards => new BlockCrashEffect(shards)));
        Templates.Add("CoinBrickCrash", () => Burst(gold));
        Templates.Add("ChainCrash", () => Burst(steel));
        Templates.Add("BandCrash", () => Burst(red));
        Templates.Add("WrappingCrash", () => Burst(kraft));
        Templates.Add("BallAddGet", () => Burst(leaf));
        Templates.Add("BoosterItemGet", () => Burst(gold));
        Templates.Add("KeyOpen", KeyOpen);
        AddLine("ItemLine", "fx_line");
        AddLine("LaserLine", "fx_laser_line");
        AddLine("HammerLine", "fx_hammer_line");
        Templates.Add("Hammer", Hammer);
        Templates.Add("TimeSlip", () => new("TimeSlip", 2 * Board.Side, 0.9f)
        {
            new Picture("fx_line") { TakesPointer = false }, new MovingEffect(Rise),
        });
        AddLine("BombLine", "fx_bomb_line");
        Templates.Add("BombCircle", () => new("BombCircle", 2.3f, 2.3f)
        {
            new Picture("fx_bomb_circle") { TakesPointer = false }, new MovingEffect(Blast),
        });
        Templates.Add("LastHit", LastHit.Build);
        Templates.Add("RandomAim", RandomBombBullet.Build);
    }

    /// <summary>
    /// Adds the template of a line effect. The effect's object has the same name, so that a line that is already lit can be found.
    /// </summary>
    static void AddLine(string name, string sprite) => Templates.Add(name, () => new(name) { new LineEffect(sprite) });

    static SceneObject Burst(params SKColor[] colors)
    {
        var shards = Shards(10, 320);
        shards.Colors = colors;
        shards.PlaysWhenShown = true;
        return OnBlock(shards);
    }

    /// <summary>Builds a burst of pieces that starts when its colours are set.</summary>
    static SceneObject Crash(int count, float speed, Func<Particles, Component> teller)
    {
        var shards = Shards(count, speed);
        var made = OnBlock(shards);
        made.Add(new Particles("fx_spark")
        {
            Burst = 1, Life = (0.25f, 0.25f), Scale = (1, 1.3f), Spin = (-90, 90), Blend = SpriteBlend.Add,
        });
        made.Add(teller(shards));
        return made;
    }

    static SceneObject OnBlock(Particles shards)
    {
        var made = new SceneObject("burst", 44, 30) { shards };
        made.Scale = new(1 / Canvas.PerUnit);
        shards.Finished = () => Pool.Abandon(made);
        return made;
    }

    /// <summary>Builds scraps of cardboard that fly apart and fall.</summary>
    static Particles Shards(int count, float speed) => new("fx_shard")
    {
        PlaysWhenShown = false, Burst = count, Life = (0.35f, 0.5f), Speed = (0.3f * speed, speed), Drag = 1.5f, Gravity = 800,
        Spin = (-540, 540), Tumble = (180, 540), Scale = (0.6f, 1.1f),
    };

    /// <summary>Returns the effect's picture, fully opaque. It may still be faded from the effect's last use.</summary>
    static Picture Unfaded(SceneObject effect)
    {
        var picture = effect.Get<Picture>()!;
        picture.Color = SKColors.White;
        return picture;
    }

    static Tween Blast(SceneObject blast)
    {
        var picture = Unfaded(blast);
        blast.Scale = new(0.3f);
        return new Sequence().Append(blast.ScaleTo(1, 0.35f)).Insert(0.15, picture.AlphaTo(0, 0.25f));
    }

    /// <summary>
    /// Builds the hammer that breaks a row. It appears at the moment of the blow, swings back around the end of its handle, and fades.
    /// </summary>
    static SceneObject Hammer()
    {
        var hammer = new SceneObject("hammer", 1.5f, 1.5f) { new Picture("icon_hammer") { TakesPointer = false } };
        hammer.Pivot = new(0.1f);
        hammer.Position = new(-1.2f, -0.2f);
        return new("Hammer") { hammer, new MovingEffect(_ => Strike(hammer)) };
    }

    static Tween Strike(SceneObject hammer)
    {
        var picture = Unfaded(hammer);
        hammer.Rotation = -30;
        return new Sequence().Wait(0.05f).Append(hammer.TurnTo(15, 0.3f)).Join(picture.AlphaTo(0, 0.3f).Ease(Ease.InQuad));
    }

    /// <summary>Moves a light up through the whole board, while a revival moves the rows up.</summary>
    static Tween Rise(SceneObject light)
    {
        var picture = Unfaded(light);
        return new Sequence().Append(light.MoveYTo(Board.Ceiling, 0.6f)).Join(picture.AlphaTo(0, 0.6f));
    }

    /// <summary>Builds a key that jumps out of its block, turns in the air and disappears.</summary>
    static SceneObject KeyOpen()
    {
        var burst = Burst(aqua);
        burst.Get<Particles>()!.Finished = null; // the key ends the effect, not the burst
        var key = new SceneObject("key", 0.8f, 0.8f) { new Picture("icon_key") { TakesPointer = false } };
        return new("KeyOpen") { burst, key, new MovingEffect(_ => Turn(key)) };
    }

    static Tween Turn(SceneObject key)
    {
        var picture = Unfaded(key);
        key.Scale = new(0.4f);
        key.Position = default;
        key.Rotation = 0;
        return new Sequence().Append(key.ScaleTo(1, 0.2f).Ease(Ease.OutBack)).Join(key.MoveTo(new(0, 0.35f), 0.3f))
            .Append(key.TurnTo(90, 0.2f)).Append(picture.AlphaTo(0, 0.15f));
    }
}
