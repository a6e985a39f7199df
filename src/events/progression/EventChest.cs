using System.Numerics;
using SkiaSharp;

namespace Zephra;

/// <summary>The chest of an event's reward. It rocks, then its lid swings open and light comes out.</summary>
public sealed class EventChest : Component
{
    const float Lean = 5, OpenAngle = -146, LidSeconds = 0.3f, LightSeconds = 0.2f, LightAlpha = 0.5f;

    /// <summary>The height of a holiday's chest, from its middle to its rim, in canvas units.</summary>
    const float Rim = 52;

    readonly Picture light, chest, lid;

    public EventChest(SceneObject on, float middleX, float middleY)
    {
        on.Put(new("chest") { this }, middleX, middleY, 0, 0);
        light = Part();
        light.Blend = SpriteBlend.Add;
        (chest, lid) = (Part(), Part());
    }

    Picture Part()
    {
        var part = new Picture((Sprite?)null) { TakesPointer = false };
        Owner.Add(new SceneObject("part") { part });
        return part;
    }

    static void Show(Picture part, string sprite, Vector2 place)
    {
        part.Name = sprite;
        part.FitSize();
        part.Owner.Pivot = part.Sprite!.Pivot;
        part.Owner.Position = place;
    }

    /// <summary>
    /// Shows the chest closed. The place of the hinge and the height of the rim, where light comes out, are relative to the chest's middle.
    /// </summary>
    public void Show(string chestSprite, string lidSprite, Vector2 hinge, float rim = Rim)
    {
        Tween.Complete(this);
        Show(light, "fx_light", new(0, rim));
        Show(chest, chestSprite, default);
        Show(lid, lidSprite, hinge);
        lid.Owner.SiblingIndex = 2;
        Owner.Rotation = lid.Owner.Rotation = 0;
        light.Color = SKColors.Transparent;
    }

    /// <summary>Shows the chest of a holiday's reward. The first reward has the index 0.</summary>
    public void Show(EventInfo info, int rewardIndex) => Show(
        $"{EventManager.GetEventRewardBottomIconName(info.Type)}_{rewardIndex + 1}",
        $"{EventManager.GetEventRewardTopIconName(info.Type)}_{rewardIndex + 1}",
        info.Type == EVENT_TYPE.EASTER ? new(76, 35) : new(87, 40));

    /// <summary>Rocks the chest, as if something in it wanted to get out.</summary>
    public Task Rock() => new Sequence()
        .Append(Owner.TurnTo(-Lean, 0.05f)).Append(Owner.TurnTo(Lean, 0.1f)).Append(Owner.TurnTo(-Lean, 0.1f))
        .Append(Owner.TurnTo(Lean, 0.1f)).Append(Owner.TurnTo(0, 0.05f)).Wait(0.1f).Id(this).Done();

    /// <summary>Swings the lid open, so that it hangs behind the chest, and lets light out.</summary>
    public Task Open()
    {
        lid.Owner.SiblingIndex = 0;
        light.Color = SKColors.White.WithAlpha(0);
        return new Sequence().Append(lid.Owner.TurnTo(OpenAngle, LidSeconds)).Wait(0.1f)
            .Append(light.AlphaTo(LightAlpha, LightSeconds)).Id(this).Done();
    }
}
