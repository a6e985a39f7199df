using System.Numerics;

namespace Zephra;

public sealed class ScoreHandler : Component
{
    public int starCount { get; set; }
    public int RemoveBlockCount => 0;
    public void Init(int star1, int star2, int star3) { }
    public void UpdateScore(Vector2 place, bool showScoreEffect) { }
    public void UpdateScoreAfterTurnEnd(int turnCount) { }
    public void SkipUpdateScore() { }
    public void SetUndoData() { }
    public void Undo() { }
    public void Reset() { }
}
