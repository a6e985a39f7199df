using System.Numerics;

namespace Zephra;

/// The dots that show where the first ball will fly: to its first bounce and a little beyond.
public sealed class GuideLine : Component
{
    const float DotSpacing = 0.1f, FarAway = 20;
    const int MostDots = 200, MostDotsAfterBounce = 10;

    readonly List<Guide> guideList = [];

    public void Init() => Release();

    public void Release()
    {
        foreach (var guide in guideList) Pool.AbandonImmediate(guide.Owner);
        guideList.Clear();
    }

    /// Adds the dots of one aim.
    public void UpdateGuideLine(Vector2 ball, Vector2 direction)
    {
        for (int leg = 0; leg < 2; leg++)
        {
            var hit = Physics.Cast(ball, direction * FarAway, Board.BallRadius, Board.WallLayer | Board.BlockLayer, out var contact);
            if (hit == null) return;
            bool isLast = leg == 1 || hit.Owner.Name == "down";
            SetGuide((Vector2)contact.Center, ball, direction, isLast);
            if (isLast) return;
            direction = Vector2.Reflect(direction, (Vector2)contact.Normal);
            ball = (Vector2)contact.Center;
        }
    }

    void SetGuide(Vector2 hit, Vector2 start, Vector2 direction, bool isLast)
    {
        if (!isLast) CreateGuide(hit, isBall: true, 1);
        float length = Vector2.Distance(start, hit);
        int most = isLast ? MostDotsAfterBounce : MostDots;
        for (int i = 1; i <= most && i * DotSpacing < length; i++)
            CreateGuide(start + direction * (i * DotSpacing), isBall: false, isLast ? 1 - i / (most + 1f) : 1);
    }

    void CreateGuide(Vector2 place, bool isBall, float alpha)
    {
        var guide = Pool.GetItem<Guide>("Guide", Owner);
        guide.Owner.WorldPosition = place;
        guide.SetImage(isBall, alpha);
        guideList.Add(guide);
    }
}
