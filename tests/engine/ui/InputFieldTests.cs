/*
 * Checks a text field from the outside: keys, typed text, pointer and input method go in, and the
 * field's value, focus and events come out. The constructor taps the field, so a test starts with
 * the keyboard already in it. Most steps go through Do, which turns a short script into keyboard
 * calls and frames. The listeners write changes, submissions and endings into one list, heard, so
 * their order can be compared too.
 */
using System.Numerics;
using System.Text;

namespace Zephra.Engine.Tests;

public sealed class InputFieldTests
{
    readonly Stage stage = new();
    readonly InputField field = new(new(30)) { Placeholder = new("hint") };
    readonly List<string> heard = [];

    public InputFieldTests()
    {
        var screen = Canvas.Screen("screen", 0);
        screen.Add(new SceneObject("field", 400, 60) { field });
        screen.Add(new SceneObject("elsewhere", 400, 60) { new Button() });
        screen.Children[1].Y = 200;
        screen.SetParent(null);
        stage.Frames();
        // Subscribed before the tap and before any test adds its own listener, so heard gets a
        // text before a test's listener can rewrite it.
        field.Changed += text => heard.Add(text);
        field.Submitted += text => heard.Add($"submitted {text}");
        field.Ended += text => heard.Add($"ended {text}");
        stage.Tap("field");
    }

    /// <summary>Presses keys, given by their names. Keys joined by + are held at the same time. A text in quotes is typed.</summary>
    void Do(string what)
    {
        // Spaces separate the steps, so a quoted text can't contain one and writes _ instead:
        // 'one_two' types "one two".
        foreach (string step in what.Split(' '))
        {
            if (step.StartsWith('\''))
            {
                stage.Type(step.Trim('\'').Replace('_', ' '));
                continue;
            }
            var keys = step.Split('+').Select(Enum.Parse<Key>).ToArray();
            // All keys go down before the first goes up, and one frame follows for the whole step.
            // Control+Left is thus a chord, and Enter+Enter+Enter is three presses within a single
            // frame.
            foreach (var key in keys) Keyboard.Down(key);
            foreach (var key in keys) Keyboard.Up(key);
            stage.Frames();
        }
    }

    /// <summary>
    /// In the second case Control+Left twice puts the caret before "two"; x is typed and removed by
    /// Control+Backspace, then Control+Delete takes "two " with its space. One undo removes " two"
    /// although it was typed in three pieces. Backspace takes an emoji with its skin tone, or a
    /// letter with its accent, as a whole, but Thai marks one at a time.
    /// </summary>
    [Theory]
    [InlineData("'ab' Left 'c' Home 'd' End 'e'", "dacbe")]
    [InlineData("'one_two_three' Control+Left Control+Left 'x' Control+Backspace Control+Delete", "one three")]
    [InlineData("'abcd' Shift+Left Shift+Left 'x' Backspace Backspace", "a")]
    [InlineData("'abcd' Control+A Left 'x' Delete", "xbcd")]
    [InlineData("'abcd' Control+A Right 'x'", "abcdx")]
    [InlineData("'abcd' Control+Alt+A 'ą'", "abcdą")]
    [InlineData("'ab' Shift+Home Control+X 'c' Control+V Control+V", "cabab")]
    [InlineData("'one' '_' 'tw' 'o' Control+Z", "one")]
    [InlineData("'one' Left '_' Control+Z Control+Z Control+Shift+Z", "one")]
    [InlineData("'a👍🏽e\u0301' Left Backspace", "ae\u0301")]
    [InlineData("'a👍🏽e\u0301' Backspace Backspace", "a")]
    [InlineData("'ที่' Backspace", "ที")]
    [InlineData("'น้ำ' Backspace Backspace", "น")]
    public void Keys_edit_the_text(string keys, string text)
    {
        Do(keys);
        Assert.Equal(text, field.Value);
    }

    [Fact]
    public void Only_what_fits_can_be_typed_or_pasted()
    {
        field.Rule = (_, _, typed) => Rune.IsDigit(typed);
        field.Limit = 4;
        // Of the pasted text the rule lets 1, 2 and 3 through, which with the 9 already there
        // reaches the limit of four, so 567 is refused.
        Keyboard.WriteClipboard("1a2b\n3");
        Do("'x9' Control+V '567'");
        Assert.Equal("9123", field.Value);
        field.Rule = null;
        // Limit counts UTF-16 units: three digits and the emoji's two would make five.
        Do("Backspace '👍'"); // the emoji doesn't fit, and can't be cut in two
        Assert.Equal("912", field.Value);
    }

    /// <summary>The Enter that opens a field mustn't submit the text in it, which the player may not have read yet.</summary>
    [Theory]
    [InlineData("Enter")]
    [InlineData("Enter Enter Enter")]
    [InlineData("Enter+Enter+Enter")]
    public void A_field_that_has_just_come_waits_for_an_enter_of_its_own(string keys)
    {
        stage.Tap("elsewhere");
        // Assigning replaces the button's listeners; pressing the button now hands the keyboard to
        // the field, so the same run of Enter presses could reach both.
        Engine.Stage.Find("elsewhere").Get<Button>()!.Tapped = _ => Focus.Current = field;
        Do("Tab Tab");
        // Drops the ending heard when the field was left, so the list holds only what the keys
        // cause.
        heard.Clear();
        Do(keys);
        Assert.DoesNotContain(heard, what => what.StartsWith("submitted"));
        // After this pause an Enter counts as the field's own, and submits.
        stage.Seconds(0.6);
        Do("'Yui' Enter");
        Assert.Contains("submitted Yui", heard);
    }

    [Fact]
    public void A_double_click_leaves_the_keyboard_to_the_field_that_it_has_brought()
    {
        var button = Engine.Stage.Find("elsewhere");
        button.Get<Button>()!.Tapped = _ => Focus.Current = field;
        stage.Tap(button);
        // The second tap lands on the button when the field already has the focus, and mustn't
        // take it away.
        stage.Tap(button);
        Do("'Yui'");
        Assert.Equal("Yui", field.Value);
        stage.Seconds(0.6);
        // Nothing stands at this point. Once the pause is over, a tap there does take the focus,
        // so the protection is only temporary.
        stage.Tap(new Vector2(0, -3));
        Assert.Null(Focus.Current);
    }

    [Fact]
    public void Typing_goes_on_after_a_click_on_a_grey_button()
    {
        Engine.Stage.Find("elsewhere").Get<Button>()!.Interactable = false;
        Focus.Current = field;
        // Waits until the field is no longer new, so that only the disabled button can explain why
        // the focus stays.
        stage.Seconds(1);
        stage.Type("new");
        stage.Tap("elsewhere");
        stage.Type("er");
        Assert.Equal("newer", field.Value);
    }

    [Fact]
    public void Numbers_are_written_as_numbers()
    {
        field.Rule = TypingRules.Integer;
        // A minus is accepted only at the start and only once, and no digit may come before it.
        // The first text leaves 125, Home and -- make -125, the 7 is refused, and after Right the
        // 3 gives -3125.
        Do("'1-2.a5' Home '--' Home '7' Right '3'");
        Assert.Equal("-3125", field.Value);
    }

    [Fact]
    public void A_listener_may_rewrite_the_text_and_the_caret_stays()
    {
        // Typing 1 gives ab1cd, which is heard first; the listener's abcd is then heard as a
        // change of its own. The caret must end up between b and c again, so x gives abxcd. For a
        // text of letters alone the assignment changes nothing and no event follows, which ends
        // the recursion.
        field.Changed += text => field.Value = string.Concat(text.Where(char.IsLetter));
        Do("'abcd' Left Left '1' 'x'");
        Assert.Equal("abxcd", field.Value);
        Assert.Equal(["abcd", "ab1cd", "abcd", "abxcd"], heard);
    }

    [Fact]
    public void Enter_submits_and_going_elsewhere_ends()
    {
        Do("'hi' Enter");
        stage.Tap("elsewhere");
        Do("'unheard'");
        // A text typed in one go is one change. The ending is heard twice by the time the tap has
        // left the field, so a listener must cope with being told again.
        Assert.Equal(["hi", "submitted hi", "ended hi", "ended hi"], heard);
        Assert.False(Focus.IsTyping);

        stage.Tap("field");
        // Deactivating the field takes the keyboard from it without an ending event, and
        // activating it doesn't give the keyboard back. The count therefore stays at four.
        field.Owner.Active = false;
        field.Owner.Active = true;
        Do("'unheard'");
        Assert.Equal(4, heard.Count);
    }

    [Fact]
    public void The_pointer_selects()
    {
        field.Value = "one two three";
        var middle = new Vector2(0, 0);
        // Two taps select the word under the pointer, three the whole text, and typing replaces
        // the selection.
        Click(2);
        Do("'x'");
        Assert.Equal("one x three", field.Value);
        Click(3);
        Do("'one_two'");
        // The field spans -2 to 2, so the drag runs inside it from before the text to behind it.
        stage.Drag(new(-1.95f, 0), new(1.9f, 0));
        Do("Control+C 'y'");
        Assert.Equal("one two", Keyboard.ReadClipboard());
        Assert.Equal("y", field.Value);

        void Click(int times)
        {
            // The pause keeps these taps from being counted together with earlier ones.
            stage.Seconds(1);
            for (int i = 0; i < times; i++) stage.Tap(middle);
        }
    }

    /// <summary>The texts are short, so the click in the middle of the field is behind their end.</summary>
    [Theory]
    [InlineData("one", "onex")]
    [InlineData("نور", "نورx")]
    public void A_text_begins_where_its_readers_begin(string text, string typed)
    {
        // Align puts the text at the left, but Arabic must begin at the right. If it stood at the
        // left too, the click in the middle would be before its first letter and x would come
        // first.
        var chat = new InputField(new(30) { Align = new(0, 0.5f) }) { Value = text };
        field.Owner.Parent!.Add(new SceneObject("chat", 400, 60) { chat });
        stage.Frames();
        stage.Tap("chat");
        Do("'x'");
        Assert.Equal(typed, chat.Value);
    }

    [Fact]
    public void What_an_input_method_composes_is_no_text_yet()
    {
        Do("'ab' Left");
        Keyboard.Compose("ni");
        Do("Backspace"); // meant for the input method, not for the field
        Assert.Equal("ab", field.Value);
        // An empty composition ends it, after which keys belong to the field again and the
        // finished character goes in at the caret, between a and b.
        Keyboard.Compose("");
        Do("'你' Right 'c'");
        Assert.Equal("a你bc", field.Value);
    }

    [Fact]
    public void A_click_elsewhere_inserts_what_is_still_composed()
    {
        Do("'김'");
        Keyboard.Compose("민");
        stage.Tap("elsewhere");
        Assert.Equal("김민", field.Value);
    }

    [Fact]
    public void The_placeholder_comes_back_with_a_field_that_was_closed_while_composing()
    {
        Keyboard.Compose("ni");
        stage.Frames();
        // The value is still empty here, but the composed letters take the placeholder's room.
        Assert.False(field.Placeholder!.Active);
        field.Owner.Active = false;
        // Checked without another frame, so closing the field must restore the placeholder at
        // once.
        Assert.True(field.Placeholder.Active);
    }

    [Fact]
    public void The_game_hears_no_key_of_the_field()
    {
        stage.Press(Key.Escape); // leaves the field, but doesn't lead back to the last screen
        Assert.False(Focus.IsTyping);
        Assert.False(Keyboard.WasPressed(Key.Escape) || Keyboard.WasReleased(Key.Escape));
        stage.Press(Key.Escape);
        // With no field typing, the same key reaches the game, which shows that the field was what
        // held it back.
        Assert.True(Keyboard.WasPressed(Key.Escape) && Keyboard.WasReleased(Key.Escape));
    }
}
