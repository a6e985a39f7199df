/*
 * Tests the player's name, which two services keep at once, and the popups that ask for it. The
 * constructor registers a fake Team and a fake StarLeague with the static UserNickNameManager:
 * they keep their names in a dictionary, fail while they are in unreachable, and forbid a change
 * while isRacing is set. The tests then call the manager directly or type into a popup, and the
 * stage has to run until the awaited tasks are done. Dispose empties the manager, whose services
 * would otherwise outlast the test.
 */
using Service = Zephra.UserNickNameManager.Service;

namespace Zephra.Game.Tests;

public sealed class NickNameTests : IDisposable
{
    readonly Stage stage = BeginAnew();
    readonly Dictionary<Service, string?> names = new() { [Service.Team] = null, [Service.StarLeague] = null };
    readonly HashSet<Service> unreachable = [];
    bool isRacing;

    public NickNameTests()
    {
        // The lambdas look at names, unreachable and isRacing only when they are called, so a test
        // can cut off a service or begin a race long after this registration.
        foreach (var who in names.Keys)
            UserNickNameManager.Add(who, new(() => names[who], name => Task.FromResult(Store(who, name)), () => !isRacing));
    }

    public void Dispose() => UserNickNameManager.Clear();

    bool Store(Service who, string name)
    {
        // A service that can't be reached keeps its old name, as false is returned before anything
        // is written.
        if (unreachable.Contains(who)) return false;
        names[who] = name;
        return true;
    }

    bool Change(string name) => stage.Until(UserNickNameManager.ChangeNameAsync(name));

    [Fact]
    public void The_one_change_is_spent_only_on_a_stored_name()
    {
        Assert.True(UserNickNameManager.IsDefaultName());
        Assert.True(stage.Until(UserNickNameManager.SetNameAsync("Yui")));
        unreachable.Add(Service.Team);
        Assert.False(Change("Yuiko"));
        // Only Team is cut off, but StarLeague must still have "Yui" as well. Otherwise a failed
        // change would leave the services with two different names.
        Assert.Equal(("Yui", "Yui", "Yui"), (names[Service.Team], names[Service.StarLeague], UserNickNameManager.GetExistingName()));
        Assert.True(UserNickNameManager.CanChangeName());

        unreachable.Clear();
        isRacing = true;
        Assert.False(UserNickNameManager.CanChangeName());
        isRacing = false;
        // The same change works now, so neither the first name nor the refused attempt has used it
        // up.
        Assert.True(Change("Yuiko"));
        Assert.False(UserNickNameManager.CanChangeName());
    }

    [Fact]
    public void A_service_that_missed_a_name_hears_it_later()
    {
        unreachable.Add(Service.StarLeague);
        // StarLeague's failure doesn't fail the change, as Team has stored the name. Compare the
        // test above, where Team's failure does.
        Assert.True(Change("Yuiko"));
        unreachable.Clear();
        // No key is pressed: a name exists, so the call finishes without the player and only
        // brings it to StarLeague.
        Assert.True(stage.Until(UserNickNameManager.AskForName()));
        Assert.Equal("Yuiko", names[Service.StarLeague]);
    }

    [Fact]
    public void The_offered_name_is_enough_except_in_a_team()
    {
        var first = UserNickNameManager.AskForName();
        stage.Seconds(1);
        Assert.False(first.IsCompleted);
        stage.Press(Key.Enter);
        Assert.True(stage.Until(first));
        // Accepting the offer leaves the name a default one, and yet the next call has to finish
        // without any input.
        Assert.True(UserNickNameManager.IsDefaultName());
        Assert.True(stage.Until(UserNickNameManager.AskForName()));

        // In a team, players need a name of their own choice.
        var second = UserNickNameManager.AskForName(isOwnWanted: true);
        stage.Seconds(1);
        Assert.False(second.IsCompleted);
        Enter("Yui");
        Assert.True(stage.Until(second));
        Assert.True(stage.Until(UserNickNameManager.AskForName(isOwnWanted: true)));
    }

    void Enter(string text)
    {
        var field = World.All<InputField>().Single();
        // The popup may already offer a name, and the typed text would be added to it. The tap
        // then gives the field the keyboard.
        field.Value = "";
        stage.Tap(field.Owner);
        stage.Type(text);
        stage.Press(Key.Enter);
        stage.Frames(5);
    }

    [Fact]
    public void Nobody_gets_past_the_first_name_without_one()
    {
        unreachable.Add(Service.Team);
        var name = NameInputPopup.Open();
        stage.Seconds(1);
        // In turn: nothing, two letters where three are needed, only characters that a name can't
        // have, and a rude word in plain letters.
        foreach (string typed in (string[])["", "Yu", " \u200B\u3164結衣é_!", "shithead"]) Enter(typed);
        stage.Press(Key.Escape);
        Assert.Equal((null, false), (names[Service.StarLeague], name.IsCompleted));

        // The brackets, both Japanese characters and the space go, which leaves "b" and "Yui".
        // Team is still cut off, so the popup has to stay open even with this valid name.
        Enter("<b>結衣 Yui"); // characters that not everybody can type are left out
        Assert.False(name.IsCompleted);
        unreachable.Clear();
        // The field still holds the name, so Enter alone tries again.
        stage.Press(Key.Enter);
        Assert.Equal(("bYui", "bYui"), (stage.Until(name), names[Service.StarLeague]));
    }

    /// <summary>If a name has letters of another script, the player is told so, and not that the rest is too short.</summary>
    [Theory]
    [InlineData(nameof(NameInputPopup))]
    [InlineData(nameof(ChangeNamePopup))]
    [InlineData(nameof(InputNamePopup))]
    public void The_player_hears_which_letters_a_name_takes(string popup)
    {
        PopupManager.ShowAsync(popup).Forget();
        stage.Seconds(1);
        Enter("結衣");
        Assert.Contains(World.All<Label>(), label => label.Text == UserNickNameManager.LettersErrorMessage);
        // Enter replaces the whole text, so the complaint about letters has to give way to the one
        // about length.
        Enter("Yu");
        Assert.Contains(World.All<Label>(), label => label.Text == UserNickNameManager.LengthErrorMessage);
        Assert.DoesNotContain(World.All<Label>(), label => label.Text == UserNickNameManager.LettersErrorMessage);
    }

    /// <summary>Whoever types on quickly would otherwise be called "Jrg" without knowing why.</summary>
    [Theory]
    [InlineData(nameof(NameInputPopup))]
    [InlineData(nameof(ChangeNamePopup))]
    [InlineData(nameof(InputNamePopup))]
    public void A_missing_letter_is_reported_until_the_name_is_corrected(string popup)
    {
        PopupManager.ShowAsync(popup).Forget();
        stage.Seconds(1);
        World.All<InputField>().Single().Value = "";
        // The ö is dropped and "Jrg" remains, which has the three letters that a name needs. Only
        // the message stops the player from accepting it.
        foreach (char letter in "Jörg") stage.Type($"{letter}");
        Assert.Contains(World.All<Label>(), label => label.Text == UserNickNameManager.LettersErrorMessage);
        // Two backspaces turn "Jrg" into "J", and "oerg" then makes it "Joerg".
        for (int i = 0; i < 2; i++) stage.Press(Key.Backspace);
        foreach (char letter in "oerg") stage.Type($"{letter}");
        Assert.Equal("Joerg", World.All<InputField>().Single().Value);
        Assert.DoesNotContain(World.All<Label>(), label => label.Text == UserNickNameManager.LettersErrorMessage);
    }

    [Fact]
    public void A_change_is_typed_twice_and_seen_before_it_counts()
    {
        var changed = ChangeNamePopup.Open();
        stage.Seconds(1);
        Enter("Yuiko");
        // The second entry differs from the first on purpose: it is the one that counts. Nothing
        // is stored until one more Enter answers the question that follows.
        Enter("Yuiki");
        stage.Seconds(2);
        Assert.Null(names[Service.Team]);
        stage.Press(Key.Enter);
        Assert.Equal((true, "Yuiki", false), (stage.Until(changed), names[Service.Team], UserNickNameManager.CanChangeName()));
    }

    /// <summary>The second click mustn't answer a question that the player hasn't seen, or take the keyboard from the field.</summary>
    [Fact]
    public void A_double_click_does_not_confirm_the_only_change_of_name()
    {
        var changed = ChangeNamePopup.Open();
        stage.Seconds(1);
        foreach (string name in (string[])["Yuiko", "Yuiki"])
        {
            // The field is never tapped here, so the second name only arrives if the double click
            // has left the keyboard with it.
            foreach (var _ in name) stage.Press(Key.Backspace);
            stage.Type(name);
            // The place is kept before the first tap, so the second one lands on the same spot
            // whatever is shown there by then.
            var place = Stage.Find("btnContinue").WorldCenter;
            stage.Tap(place);
            stage.Seconds(0.2);
            stage.Tap(place);
            stage.Seconds(2);
        }
        Assert.Contains(World.All<Label>(), label => label.Text == "ARE YOU SURE?");
        Assert.Equal((null, false), (names[Service.Team], changed.IsCompleted));
    }

    [Fact]
    public void A_team_name_is_checked_while_it_is_typed()
    {
        var name = InputNamePopup.Open(isForce: true);
        stage.Seconds(1);
        Assert.False(World.All<InputNamePopup>().Single().Owner.Find("btnClose")!.Active);
        // Team can be reached at this point, so these names must be refused by the popup's own
        // check and not by a failing service.
        foreach (string typed in (string[])["Yu", "shithead"]) Enter(typed);
        stage.Press(Key.Escape);
        unreachable.Add(Service.Team);
        Enter("Yui");
        Assert.Equal((null, false), (names[Service.Team], name.IsCompleted));
        unreachable.Clear();
        stage.Press(Key.Enter);
        Assert.Equal(("Yui", "Yui"), (stage.Until(name), names[Service.Team]));
    }
}
