/*
 * Checks effects that move, turn or resize a SceneObject, by running the stage for a set time and
 * reading the object's values. The shared object starts with a scale of 2 and an offset of (3, 4)
 * rather than 1 and 0, so an effect that forgets the initial values and resets to defaults is
 * noticed. Each test puts the object into the scene itself, because some need it inside another
 * object or with components added first.
 */
using QarthPlatform.Trovan.Kit;

namespace Zephra.Game.Tests;

public sealed class EffectTests
{
    readonly Stage stage = new();
    readonly SceneObject o = new("thing", 100, 100) { Scale = new(2), Offset = new(3, 4) };

    [Fact]
    public void What_an_effect_moves_is_back_when_it_ends()
    {
        o.SetParent(null);
        Component[] effects = [new BounceAnimation(Direction.Vertical, 10), new PuddingAnimation2()];
        foreach (var effect in effects) o.Add(effect);
        stage.Seconds(0.7);
        Assert.NotEqual(4, o.Offset.Y);
        Assert.NotEqual(2, o.Scale.X);
        foreach (var effect in effects) effect.Enabled = false;
        stage.Seconds(0.1);
        Assert.Equal((new(3, 4), new(2)), (o.Offset, o.Scale));
    }

    [Fact]
    public void A_popup_that_pops_keeps_its_size()
    {
        var animation = new CustomPopupAnimation(o);
        new SceneObject("popup") { animation, o }.SetParent(null);
        stage.Frames();
        stage.Until(animation.AnimationIn());
        Assert.Equal((true, new(2)), (o.Active, o.Scale));
    }

    [Fact]
    public void A_thing_spins_about_each_axis_at_its_own_speed()
    {
        o.Add(new TolvarRaceRotate(60, 180, 30));
        o.SetParent(null);
        stage.Frames();
        // The first frame may have turned it already, so the count starts at zero here. After a
        // second, the scale of 2 is seen as 2 × cos 60° = 1 in height and 2 × cos 180° = -2 in
        // width.
        o.Rotation = 0;
        stage.Seconds(1);
        Assert.Equal((1, -2, 30), (MathF.Round(o.Scale.Y, 1), MathF.Round(o.Scale.X, 1), MathF.Round(o.Rotation)));
    }

    [Fact]
    public void A_button_springs_under_the_finger()
    {
        var tweener = new ButtonTweener { tweenDuration = 1 };
        o.Add(tweener);
        o.SetParent(null);
        stage.Frames();
        tweener.ChangeScale(0.5f);
        tweener.OnPress(null!);
        stage.Seconds(0.5);
        Assert.Equal(0.94f, o.Scale.X, 0.01f);
        tweener.OnRelease(null!);
        stage.Seconds(0.04);
        Assert.True(o.Scale.X > 1); // larger than its own size at first
        // Switched off in mid-spring, it must take its size at rest at once, which is 1 since
        // ChangeScale.
        o.Active = false;
        Assert.Equal(1, o.Scale.X);
    }

    [Fact]
    public void A_size_follows_another()
    {
        // The width is 400 × 0.5 = 200 and the height 100 - 10 = 90.
        new DependentAnchorInfo(o,
            new(DependentAnchorInfo.Axis.X, DependentAnchorInfo.Method.MULTIPLEX, 0.5f),
            new(DependentAnchorInfo.Axis.Y, DependentAnchorInfo.Method.PLUS, -10)).Apply(new(400, 100));
        Assert.Equal(new(200, 90), o.Size);
    }

    [Fact]
    public void Children_set_out_one_after_another()
    {
        for (int i = 0; i < 3; i++) o.Add(new SceneObject($"{i}"));
        o.Add(new AdBallTimer([new(100, 0), new(100, 100)], duration: 2, interval: 0.1f));
        o.SetParent(null);
        stage.Seconds(0.25);
        Assert.Equal([true, true, false], o.Children.Select(ball => ball.X > 0));
        // 2.45 seconds have passed by then, enough for the last child's delay and its 2 seconds of
        // travel.
        stage.Seconds(2.2);
        Assert.All(o.Children, ball => Assert.Equal(new(100, 100), ball.Position));
    }

    [Fact]
    public void A_thing_is_larger_while_it_is_held_and_its_letters_sink()
    {
        var letters = new Label("GO", new());
        Component[] parts = [new TouchArea(), letters, new ButtonScaleUpDown(), new SelectableEffectShadow()];
        foreach (var part in parts) o.Add(part);
        o.SetParent(null);

        stage.Drag(default, new(1, 0), release: false);
        // Held, the scale is 2 × 1.1 = 2.2 and the letters lose their drop of 0.05.
        Assert.Equal((2.2f, 0), Seen());
        stage.Drag(default, new(400, 0), release: false); // the pointer is outside of the object
        Assert.Equal((2, 0.05f), Seen());
        stage.Drag(default, new(1, 0), release: false);
        // Switching the object off while it is held has to undo the press, as no release will
        // follow.
        o.Active = false;
        Assert.Equal((2, 0.05f), Seen());

        (float, float) Seen() => (o.Scale.X, letters.Style.Drop);
    }
}
