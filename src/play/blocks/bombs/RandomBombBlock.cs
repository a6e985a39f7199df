namespace Zephra;

/// <summary>The firecracker: when it breaks, it shoots rockets at up to five blocks.</summary>
public sealed class RandomBombBlock : CBlock
{
    const int Bullets = 5;

    /// <summary>If there are more ordinary targets than this, rockets don't aim at blocks with <see cref="RocketAim.AtNeed"/>.</summary>
    const int Enough = 4;

    /// <summary>The time for which the turn waits until all rockets have hit.</summary>
    const float FireSeconds = 1.1f;

    static readonly List<CBlock> targets = [], spared = [];

    protected override SceneObject BuildCover(string[] pictures)
    {
        var rocket = new SceneObject("firecracker", 0.23f, 0.32f) { new Picture(pictures[0]) { TakesPointer = false } };
        rocket.Position = new(-0.16f, 0.02f);
        rocket.Rotation = -24;
        var cover = BlockParts.OfBrickSize("cover");
        cover.Add(rocket);
        return cover;
    }

    protected override void Break(bool showScoreEffect)
    {
        base.Break(showScoreEffect);
        RemoveRandomBlock();
        Game.HoldTurn(CoFire());
    }

    void RemoveRandomBlock()
    {
        FindTargets();
        if (targets.Count > 0) KzSoundHelper.Play("firecracker");
        for (int i = 0; i < Bullets && targets.Count > 0; i++)
        {
            int pick = Game.Random.Next(targets.Count);
            var target = targets[pick];
            targets.RemoveAt(pick);
            target.IsWillRemove = true;
            Game.ShowEffect("RandomAim", target.Position).Get<RandomBombBullet>()!.SetAim(this, target);
        }
    }

    static void FindTargets()
    {
        targets.Clear();
        spared.Clear();
        foreach (var block in Game.RemoveBlocks)
        {
            if (block.IsRemove || block.IsWillRemove || block.HasMoveRange || block.Height >= Game.VisibleHeight) continue;
            if (block.Kind.Rockets != RocketAim.Never) (block.Kind.Rockets == RocketAim.AtNeed ? spared : targets).Add(block);
        }
        if (targets.Count <= Enough) targets.AddRange(spared);
    }

    static IEnumerator<Wait> CoFire()
    {
        yield return Wait.Seconds(FireSeconds);
    }
}
