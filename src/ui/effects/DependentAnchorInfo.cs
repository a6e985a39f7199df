using System.Numerics;

namespace Zephra;

/// <summary>A rule for the width or height of a box: the width or height of another box, plus a value or times a value.</summary>
public readonly record struct DependentAnchor(DependentAnchorInfo.Axis Axis, DependentAnchorInfo.Method Method, float Value);

/// <summary>Gives an object a size that depends on another object's size.</summary>
public sealed record DependentAnchorInfo(SceneObject Target, params DependentAnchor[] Anchors)
{
    public enum Axis { X, Y }

    public enum Method { PLUS, MULTIPLEX }

    public void Apply(Vector2 size)
    {
        foreach (var (axis, method, value) in Anchors)
        {
            var fitted = Target.Size;
            fitted[(int)axis] = method == Method.MULTIPLEX ? size[(int)axis] * value : size[(int)axis] + value;
            Target.Size = fitted;
        }
    }
}
