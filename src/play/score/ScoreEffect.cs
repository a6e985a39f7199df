using System.Numerics;

namespace Zephra;

public sealed class ScoreEffect : Component
{
    public void Show(int score, Vector2 place, float delay) { }
    public void ThunderShow(int score, Vector2 place, float scale, float delay) { }
}
