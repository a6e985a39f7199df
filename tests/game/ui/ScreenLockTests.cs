/*
 * Checks the two static locks that keep the player from touching the screen. ScreenLock is a flag
 * that one Unlock clears, while ScreenMultiLock counts its holders; both also return an object
 * whose Dispose ends that one lock. The tests compare what a lock says of itself with what the
 * pointer hits, and let a popup suspend the locks. Some tests end with a lock still held, so the
 * constructor resets the world before each of them.
 */
namespace Zephra.Game.Tests;

public sealed class ScreenLockTests
{
    public ScreenLockTests() => World.Reset();

    /// <summary>
    /// Whatever object lies at the zero position counts as a cover, so the tests with a popup ask
    /// this after the answer and not while it is open.
    /// </summary>
    static bool IsCovered => Pointer.ObjectAt(default) != null;

    /// <summary>Ending the same lock twice doesn't end another one.</summary>
    [Fact]
    public void The_counted_lock_ends_with_its_last_holder()
    {
        var (first, second) = (ScreenMultiLock.Lock(), ScreenMultiLock.Lock(true));
        first.Dispose();
        // The count must stay at one here, or the second holder would lose its lock.
        first.Dispose();
        Assert.True(ScreenMultiLock.IsLock && IsCovered);
        second.Dispose();
        Assert.False(ScreenMultiLock.IsLock || IsCovered);
    }

    [Fact]
    public void Each_unlock_takes_one_counted_lock_back()
    {
        using var _ = ScreenMultiLock.Lock();
        ScreenMultiLock.Lock("buying");
        ScreenMultiLock.Unlock();
        // One of two locks is left, and the text of the later one stays although an unlock has
        // been counted.
        Assert.Equal((true, "buying"), (ScreenMultiLock.IsLock, ScreenMultiLock.Text));
        ScreenMultiLock.Unlock();
        // One unlock too many must leave the count at zero. At -1, the next Lock would bring it to
        // 0 and lock nothing.
        ScreenMultiLock.Unlock();
        Assert.False(ScreenMultiLock.IsLock || IsCovered);
        ScreenMultiLock.Lock();
        Assert.True(ScreenMultiLock.IsLock);
    }

    [Fact]
    public void The_flag_lock_ends_with_one_unlock_but_a_returned_lock_ends_only_itself()
    {
        ScreenLock.Lock(true);
        ScreenLock.Lock();
        ScreenLock.Unlock();
        Assert.False(ScreenLock.IsLock || IsCovered);

        ScreenLock.Lock("buying");
        // Disposing this lock must leave the "buying" lock alone, whereas Unlock above ended both
        // at once.
        using (ScreenLock.Lock()) { }
        Assert.True(ScreenLock.IsLock && IsCovered);
    }

    [Fact]
    public void The_keyboard_is_locked_too()
    {
        var stage = new Stage();
        int taps = 0;
        var button = Canvas.Screen("screen", 0);
        button.Add(new Button(_ => taps++));
        button.SetParent(null);
        stage.Press(Key.Tab);
        stage.Press(Key.Enter);
        // This Enter has to be lost: two presses so far, but one tap counted.
        using (ScreenLock.Lock()) stage.Press(Key.Enter);
        Assert.Equal(1, taps);
        // No second Tab is needed, as the button stays selected through the lock.
        stage.Press(Key.Enter);
        Assert.Equal(2, taps);
    }

    [Fact]
    public void What_locks_tell_may_change_meanwhile()
    {
        using (ScreenLock.Lock("Loading..."))
        {
            ScreenLock.Text = "";
            ScreenMultiLock.Text = "nobody waits there";
            Assert.Equal(("", ""), (ScreenLock.Text, ScreenMultiLock.Text));
            // Neither the replaced "Loading..." nor the text set on the lock that nobody holds may
            // be on any label.
            Assert.DoesNotContain(World.All<Label>(), label => label.Text != "");
        }
    }

    [Fact]
    public void No_lock_releases_the_other()
    {
        ScreenLock.Lock();
        ScreenMultiLock.Lock();
        ScreenLock.Unlock();
        Assert.True(ScreenMultiLock.IsLock && IsCovered);
    }

    /// <summary>While a question is open, the screen isn't locked: the code that holds the lock may be waiting for the answer.</summary>
    [Fact]
    public void A_question_lifts_the_locks_until_it_is_answered()
    {
        var stage = new Stage();
        using (ScreenLock.Lock(true))
        using (ScreenMultiLock.Lock())
        {
            var answer = CommonTwoButtonPopup.Open("WHICH?", "", "THIS", "THAT");
            stage.Seconds(1);
            Assert.False(ScreenLock.IsLock || ScreenMultiLock.IsLock);
            stage.Tap("greenBtn");
            Assert.Equal(false, stage.Until(answer));
            // The locks are checked some frames after the answer, which gives them time to come
            // back.
            stage.Frames();
            Assert.True(ScreenLock.IsLock && ScreenMultiLock.IsLock && IsCovered);
        }
    }

    [Fact]
    public void A_popup_opens_in_the_light()
    {
        var stage = new Stage();
        using var _ = ScreenLock.Lock(true);
        stage.Seconds(1);
        Assert.True(IsDark());
        CommonTwoButtonPopup.Open("WHICH?", "", "THIS", "THAT").Forget();
        stage.Frames();
        // The loading text goes at once, while the lock itself still holds; the test above finds
        // it lifted a second after opening.
        Assert.Equal((true, false), (ScreenLock.IsLock, IsDark()));

        static bool IsDark() => World.All<Label>().Any(label => label is { IsOn: true, Text: "Loading..." });
    }

    /// <summary>The lock mustn't come back when the player has answered.</summary>
    [Fact]
    public void A_lock_can_be_ended_while_the_player_is_asked()
    {
        var stage = new Stage();
        ScreenLock.Lock(true);
        ScreenMultiLock.Lock();
        var answer = CommonTwoButtonPopup.Open("WHICH?", "", "THIS", "THAT");
        stage.Seconds(1);
        // The locks are suspended at this moment, so Unlock has to cancel their return rather than
        // end something active.
        ScreenLock.Unlock();
        ScreenMultiLock.Unlock();
        stage.Tap("greenBtn");
        stage.Until(answer);
        stage.Frames();
        Assert.False(ScreenLock.IsLock || ScreenMultiLock.IsLock || IsCovered);
    }

    [Fact]
    public void Nothing_keeps_the_player_for_long()
    {
        var stage = new Stage();
        ScreenLock.Lock(true);
        stage.Seconds(19);
        Assert.True(ScreenLock.IsLock && IsCovered);
        // 19 seconds are still locked and 21 are not, so the lock ends by itself in between,
        // without any Unlock.
        stage.Seconds(2);
        Assert.False(ScreenLock.IsLock || IsCovered);
    }
}
