/*
 * Drives the scene inspector and its panel on a stage, and checks that the fields and the
 * inspected objects follow each other. The constructor opens the inspector as a developer and
 * picks the kite from the list, so each test begins with the kite showing. Tests of other layouts
 * or objects replace that content through InspectorPanel.Open or ObjectInspector.Open. Frames are
 * run between a change and its check to let the panel catch up.
 */
using System.Numerics;

namespace Zephra.Game.Tests;

public sealed class InspectorTests : IDisposable
{
    readonly Stage stage = new();
    readonly SceneObject kite = new("kite", 40, 20) { new Picture("img_kite") };

    public InspectorTests()
    {
        Startup.Register();
        kite.SetParent(null);
        SceneInspector.Open();
        Assert.Null(World.Find<InspectorPanel>()); // only developers can open it
        Profile.SetUserLv(Profile.DeveloperBit);
        SceneInspector.Open();
        stage.Seconds(0.5);
        stage.Tap(Panel.Find("column")!.All<Button>().Single(button => button.Caption.Text == "kite").Owner);
        stage.Frames();
    }

    public void Dispose()
    {
        Preferences.DeleteAll();
        Profile.SetUserLv(Profile.UsualUserLv);
    }

    /// <summary>
    /// Looks the panel up anew on each access and presumes that it is open.
    /// </summary>
    static SceneObject Panel => World.Find<InspectorPanel>()!.Owner;

    [Fact]
    public void A_value_is_changed_while_it_is_written()
    {
        kite.Position = new(1.23456f, 2);
        stage.Frames();
        Assert.Equal(new(1.23456f, 2), kite.Position); // showing the value doesn't change it
        var y = Panel.Find("vector")!.All<InputField>().Last();
        Assert.Equal("2.0", y.Value);
        // What is typed after this replaces the old text, so "2.0" becomes "-" and not "2.0-".
        Focus.Current = y;
        stage.Type("-");
        // A lone minus is no number yet, so the kite keeps its last value.
        Assert.Equal(2, kite.Y);
        stage.Type("3.");
        // The value is taken over at once, but the text must stay as typed. It becomes "-3.0" only
        // when the field has lost the focus, since rewriting it earlier would disturb the typing.
        Assert.Equal(("-3.", new Vector2(1.23456f, -3)), (y.Value, kite.Position));
        Focus.Current = null;
        stage.Frames(2);
        Assert.Equal("-3.0", y.Value);
    }

    [Fact]
    public void A_slider_and_its_field_say_the_same()
    {
        var slider = Panel.Find("slider")!.All<Slider>().Single();
        var field = Panel.Find("slider")!.All<InputField>().Single();
        slider.Value = -90;
        stage.Frames();
        Assert.Equal((-90, "-90.0"), (kite.Rotation, field.Value));
        Focus.Current = field;
        stage.Type("270");
        stage.Frames();
        Assert.Equal((270, 180), (kite.Rotation, slider.Value)); // the value is beyond the slider's range
    }

    [Fact]
    public void Groups_share_their_width()
    {
        // The layout function reads this each time it runs, so setting it later spoils the groups
        // of a panel that is already open.
        bool isWrong = false;
        List<string> asserted = [];
        InspectorPanel.OnAssert += Hear;
        InspectorPanel.Open(layout =>
        {
            layout.BeginHorizontal();
            layout.Button("a");
            layout.BeginVertical();
            layout.Button("b");
            layout.Button("c");
            if (isWrong) layout.EndHorizontal();
            else layout.EndVertical();
            layout.Width(40).Button("d");
            layout.EndHorizontal();
            layout.Label("below");
        });
        stage.Frames(2);
        var column = Panel.Find("column")!;
        // The widths add up to 129 + 129 + 40 = 298, which leaves 12 of the 310 for the two gaps.
        var row = column.Children[0];
        // The three fields share a width of 310 with two gaps.
        Assert.Equal([129, 129, 40], row.Children.ToArray().Select(each => MathF.Round(each.Width)));
        // Button "a" serves as the measure of one line: the row is two lines high because of "b"
        // and "c", and the label below makes it three.
        Assert.Equal((2 * row.Children[0].Height, 3 * row.Children[0].Height), (row.Height, column.Height));
        Assert.Empty(asserted);
        isWrong = true;
        stage.Frames(3);
        InspectorPanel.OnAssert -= Hear;
        // The groups are wrong in each of the three frames, but it must be told only once.
        Assert.Single(asserted);

        void Hear(bool condition, string message) => asserted.Add($"{condition} {message}");
    }

    [Fact]
    public void Any_object_can_be_inspected()
    {
        var record = new SaveData.Record { currentLevelIndex = 4 };
        ObjectInspector.Open(record);
        stage.Frames(2);
        var field = Panel.Find("int")!.All<InputField>().Single();
        Focus.Current = field;
        field.Value = "7";
        stage.Frames();
        Assert.Equal(7, record.currentLevelIndex);
    }

    sealed class Scheduler
    {
        public DaysOfWeek Days { get; set; } = DaysOfWeek.Friday | DaysOfWeek.Sunday;
    }

    [Flags]
    enum DaysOfWeek { None = 0, Friday = 1, Sunday = 2, Holiday = 4 }

    /// <summary>A combination of two flags has no name of its own.</summary>
    [Fact]
    public void Flags_stay_until_others_are_chosen()
    {
        var scheduler = new Scheduler();
        ObjectInspector.Open(scheduler);
        stage.Frames(2);
        // Showing the value for two frames must not write one of the listed names back into it.
        Assert.Equal(DaysOfWeek.Friday | DaysOfWeek.Sunday, scheduler.Days);
        // Calls the handler with index 0, the entry for None, as if it had been chosen from the
        // list.
        Panel.Find("popup")!.All<DropDown>().Single().Changed!(0);
        stage.Frames();
        Assert.Equal(DaysOfWeek.None, scheduler.Days);
    }

    [Fact]
    public void Its_edge_can_be_pulled_on_both_sides()
    {
        var panel = Panel.Find("panel")!;
        // Here unit is the length of one world unit in the panel's own measure, so that pulls in
        // world coordinates can be compared with panel.Width.
        float width = panel.Width, unit = Canvas.PerUnit * PadLook.Width / Canvas.Width;
        Pull(-1);
        Assert.Equal(width + unit, panel.Width, 8f); // the tolerance is for the width of the grip
        stage.Tap(panel.Find("ic_slide")!);
        stage.Frames();
        Assert.True(panel.WorldCenter.X < 0);
        // The panel is now on the left, where the same pull to the left makes it narrower and so
        // takes back the first pull.
        Pull(-1);
        Assert.Equal(width, panel.Width, 8f);

        void Pull(float way)
        {
            // The grip moves with the panel's edge, so its place is read again for each pull.
            var grip = panel.Find("grip")!.WorldCenter;
            stage.Drag(grip, grip + new Vector2(way, 0));
        }
    }

    [Fact]
    public void Alt_opens_it_when_it_is_held()
    {
        stage.Tap(Panel.Find("ic_close")!);
        stage.Seconds(0.5);
        Pointer.Move(default);
        Keyboard.Down(Key.Alt);
        // Five frames are too short and seven are enough, so a brief press of Alt opens nothing.
        stage.Frames(5);
        Assert.False(InspectorPanel.IsShowing);
        stage.Frames(2);
        Assert.True(InspectorPanel.IsShowing);
        Keyboard.Up(Key.Alt);
    }

    [Fact]
    public void A_question_waits_for_its_answer()
    {
        var answer = MobileConfirmPopup.ShowAlert("Email Result", "Go on?", "YES", "NO");
        stage.Frames();
        Assert.False(answer.IsCompleted);
        stage.Tap("YES");
        Assert.True(stage.Until(answer));
        answer = MobileConfirmPopup.ShowAlert("Email Result", "Go on?", "YES", "NO");
        // Leaving by Escape must not count as a YES, and it has to close the popup.
        stage.Press(Key.Escape);
        Assert.False(stage.Until(answer));
        Assert.False(MobileConfirmPopup.IsShowing);
    }

    [Fact]
    public void A_tap_can_be_any_mouse_button()
    {
        MobileInput.SwitchMouseButton(PointerButton.Secondary);
        Pointer.Press(default);
        stage.Frames();
        // After the switch, a press that names no button is reported as the secondary one and no
        // longer as the primary one.
        Assert.Equal((false, true), (MobileInput.GetMouseButton(PointerButton.Primary),
            MobileInput.GetMouseButton(PointerButton.Secondary)));
        Assert.True(MobileInput.GetMouseButtonDown(PointerButton.Secondary));
        Pointer.Release(default);
        stage.Frames();
        Assert.Equal((false, true), (MobileInput.GetMouseButtonUp(PointerButton.Primary),
            MobileInput.GetMouseButtonUp(PointerButton.Secondary)));
    }

    [Fact]
    public void What_is_gone_leads_back_to_the_scene()
    {
        // The kite has been showing since the constructor, so this takes away the very object that
        // the panel is reading.
        kite.Destroy();
        stage.Frames(2);
        Assert.Contains(Panel.All<Label>(), label => label.Text.StartsWith("Scene"));
        Assert.DoesNotContain(Panel.All<Label>(), label => label.Text == "kite");
    }
}
