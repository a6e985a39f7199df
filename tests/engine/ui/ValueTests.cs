/*
 * Checks controls that hold a value: toggles, toggle groups, sliders and drop-downs. Add puts a
 * control on a screen, a test changes it by pointer, key or code, and listeners write the values
 * they are told into heard. That list shows which changes were told and in what order, which the
 * final value alone can't.
 */
using System.Numerics;

namespace Zephra.Engine.Tests;

public sealed class ValueTests
{
    readonly Stage stage = new();
    readonly SceneObject screen = Canvas.Screen("screen", 0);
    readonly List<object> heard = [];

    public ValueTests() => screen.SetParent(null);

    SceneObject Add(string name, Component control, float y = 0)
    {
        var made = new SceneObject(name, 200, 60) { control };
        screen.Add(made);
        made.Y = y;
        return made;
    }

    [Fact]
    public void Changes_are_told_only_when_the_value_differs()
    {
        var toggle = new Toggle { Changed = on => heard.Add(on) };
        Add("toggle", toggle);
        stage.Tap("toggle");
        // The tap has already switched it on, so this tells nobody. SetQuietly then changes the
        // value unheard, which makes the next line no change either, and only the last one is
        // told.
        toggle.Value = true;
        toggle.SetQuietly(false);
        toggle.Value = false;
        toggle.Value = true;
        Assert.Equal([true, true], heard);
    }

    [Fact]
    public void A_listener_may_correct_the_value()
    {
        var slider = new Slider(new SceneObject("handle", 20, 20)) { Max = 10 };
        Add("slider", slider);
        // This listener sets 3 while 3.7 is still being told. The second listener must hear 3.7
        // before 3, so the new value waits until the current round is over.
        slider.Changed += value => slider.Value = MathF.Floor(value);
        slider.Changed += value => heard.Add(value);
        slider.Value = 3.7f;
        Assert.Equal([3.7f, 3f], heard);
        // From 1 it asks for 8, from 8 for 1, and so on without end. The slider has to give up
        // after a limited number of rounds.
        slider.Changed += value => slider.Value = 9 - value; // this listener always wants another value
        slider.Value = 1;
        Assert.True(heard.Count < 20);
    }

    [Fact]
    public void One_toggle_of_a_group_is_on()
    {
        var group = Add("group", new ToggleGroup());
        Toggle[] tabs = [new(), new(), new()];
        foreach (var tab in tabs) group.Add(new SceneObject("tab", 60, 60) { tab, new SceneObject("face") });
        tabs[0].Value = true;
        tabs[2].Value = true;
        Assert.Equal([false, false, true], tabs.Select(tab => tab.Value));
        // Tapped through its object because the three share a name. The tab that is on stays on,
        // or the group would have none.
        stage.Tap(tabs[2].Owner);
        Assert.True(tabs[2].Value);
    }

    [Fact]
    public void A_slider_follows_the_pointer_and_the_keys()
    {
        var handle = new SceneObject("handle", 20, 20);
        var slider = new Slider(handle) { Min = 1, Max = 5, IsWhole = true };
        slider.Changed += value => heard.Add(value);
        Add("slider", slider).Add(handle);
        // The handle is 20 wide in a box of 200, so its centre travels from -0.9 to 0.9. The press
        // is at the minimum, 1, which is no change; the middle is 3, and 2 is passed on the way.
        stage.Drag(new(-0.9f, 0), new(0, 0.2f));
        Assert.Equal([2f, 3f], heard);
        Assert.Equal(0, handle.WorldPosition.X, 0.001f);
        // Far beyond the end the value stops at 5 and the handle at 0.9; Left then takes one whole
        // step back.
        stage.Drag(new(0, 0), new(5, 0));
        Assert.Equal(0.9f, handle.WorldPosition.X, 0.001f);
        stage.Press(Key.Tab);
        stage.Press(Key.Left);
        Assert.Equal(4, slider.Value);
    }

    [Fact]
    public void A_slider_in_a_list_leaves_the_list_its_drags()
    {
        var content = new SceneObject("content", 300, 2000) { Pivot = new(0.5f, 1), Anchors = Anchors.TopCenter };
        var list = Add("list", new ScrollView(content));
        list.Size = new(300, 300);
        list.Add(content);
        var handle = new SceneObject("handle", 20, 20);
        var slider = new Slider(handle);
        content.Add(new SceneObject("slider", 200, 60) { Anchors = Anchors.TopCenter, Offset = new(0, -150) });
        content.Children[0].Add(handle);
        content.Children[0].Add(slider);
        // Mostly upwards, so the list takes the drag, and the press on the slider mustn't have
        // changed its value.
        stage.Drag(new(0.2f, -0.1f), new(0.3f, 1));
        Assert.Equal(0, slider.Value);
        Assert.True(content.Offset.Y > 50);
        // Back to the top, which puts the slider under the pointer's path again for a drag that
        // goes mostly across.
        list.Get<ScrollView>()!.Rate = Vector2.One;
        stage.Drag(new(-0.5f, 0), new(0.9f, 0.2f));
        Assert.Equal(1, slider.Value);
    }

    [Fact]
    public void A_drop_down_offers_its_options()
    {
        var caption = new Label("", new());
        // The height starts at 0 and follows the options that are put in.
        var list = new SceneObject("list", 200, 0) { new Column { FitHeight = true } };
        var box = Add("choice", new DropDown(caption, list, () => new("option", 200, 60) { new Button(), new Label("", new()) })
        {
            Options = ["one", "two", "three"], Changed = value => heard.Add(value),
        });
        box.Add(list);
        stage.Tap("choice");
        stage.Tap(list.Children[2]);
        Assert.Equal([2], heard);
        Assert.Equal("three", caption.Text);

        stage.Tap("choice");
        stage.Tap(new Vector2(2, 4)); // beside the list
        Assert.False(list.Active);
        // Enter opens the list and chooses the first option, then Down moves on to the second with
        // the list closed.
        foreach (var key in (Key[])[Key.Tab, Key.Enter, Key.Tab, Key.Enter, Key.Down]) stage.Press(key);
        Assert.Equal([2, 0, 1], heard);

        var choice = box.Get<DropDown>()!;
        // Option 1 no longer exists, so the value goes back to 0 and the caption follows, but
        // listeners aren't told.
        choice.Options = ["other"];
        Assert.Equal((0, "other", 3), (choice.Value, caption.Text, heard.Count));

        box.Y = -500; // the box is so low that the list has no room below it
        stage.Tap("choice");
        Assert.True(list.WorldPosition.Y > box.WorldPosition.Y);
    }
}
