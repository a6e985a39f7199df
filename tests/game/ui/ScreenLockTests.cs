namespace Zephra.Game.Tests;

public class ScreenLockTests
{
    public ScreenLockTests() => World.Reset();

    static bool IsCovered => Pointer.ObjectAt(default) != null;

    /// <summary>Ending the same lock twice doesn't end another one.</summary>
    [Fact]
    public void TheCountedLockEndsWithItsLastHolder()
    {
        var (first, second) = (ScreenMultiLock.Lock(), ScreenMultiLock.Lock(true));
        first.Dispose();
        first.Dispose();
        Assert.True(ScreenMultiLock.IsLock && IsCovered);
        second.Dispose();
        Assert.False(ScreenMultiLock.IsLock || IsCovered);
    }

    [Fact]
    public void EachUnlockTakesOneCountedLockBack()
    {
        using var _ = ScreenMultiLock.Lock();
        ScreenMultiLock.Lock("buying");
        ScreenMultiLock.Unlock();
        Assert.Equal((true, "buying"), (ScreenMultiLock.IsLock, ScreenMultiLock.Text));
        ScreenMultiLock.Unlock();
        ScreenMultiLock.Unlock();
        Assert.False(ScreenMultiLock.IsLock || IsCovered);
        ScreenMultiLock.Lock();
        Assert.True(ScreenMultiLock.IsLock);
    }

    [Fact]
    public void TheFlagLockEndsWithOneUnlockButAReturnedLockEndsOnlyItself()
    {
        ScreenLock.Lock(true);
        ScreenLock.Lock();
        ScreenLock.Unlock();
        Assert.False(ScreenLock.IsLock || IsCovered);

        ScreenLock.Lock("buying");
        using (ScreenLock.Lock()) { }
        Assert.True(ScreenLock.IsLock && IsCovered);
    }

    [Fact]
    public void TheKeyboardIsLockedToo()
    {
        var stage = new Stage();
        int taps = 0;
        var button = Canvas.Screen("screen", 0);
        button.Add(new Button(_ => taps++));
        button.SetParent(null);
        stage.Press(Key.Tab);
        stage.Press(Key.Enter);
        using (ScreenLock.Lock()) stage.Press(Key.Enter);
        Assert.Equal(1, taps);
        stage.Press(Key.Enter);
        Assert.Equal(2, taps);
    }

    [Fact]
    public void WhatTheyTellMayChangeMeanwhile()
    {
        using (ScreenLock.Lock("Loading..."))
        {
            ScreenLock.Text = "";
            ScreenMultiLock.Text = "nobody waits there";
            Assert.Equal(("", ""), (ScreenLock.Text, ScreenMultiLock.Text));
            Assert.DoesNotContain(World.All<Label>(), label => label.Text != "");
        }
    }

    [Fact]
    public void NoLockReleasesTheOther()
    {
        ScreenLock.Lock();
        ScreenMultiLock.Lock();
        ScreenLock.Unlock();
        Assert.True(ScreenMultiLock.IsLock && IsCovered);
    }

    /// <summary>While a question is open, the screen isn't locked: the code that holds the lock may be waiting for the answer.</summary>
    [Fact]
    public void WhoIsAskedCanAnswerAndIsLockedAgainAfterwards()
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
            stage.Frames();
            Assert.True(ScreenLock.IsLock && ScreenMultiLock.IsLock && IsCovered);
        }
    }

    [Fact]
    public void APopupOpensInTheLight()
    {
        var stage = new Stage();
        using var _ = ScreenLock.Lock(true);
        stage.Seconds(1);
        Assert.True(IsDark());
        CommonTwoButtonPopup.Open("WHICH?", "", "THIS", "THAT").Forget();
        stage.Frames();
        Assert.Equal((true, false), (ScreenLock.IsLock, IsDark()));

        static bool IsDark() => World.All<Label>().Any(label => label is { IsOn: true, Text: "Loading..." });
    }

    /// <summary>The lock mustn't come back when the player has answered.</summary>
    [Fact]
    public void ALockCanBeEndedWhileThePlayerIsAsked()
    {
        var stage = new Stage();
        ScreenLock.Lock(true);
        ScreenMultiLock.Lock();
        var answer = CommonTwoButtonPopup.Open("WHICH?", "", "THIS", "THAT");
        stage.Seconds(1);
        ScreenLock.Unlock();
        ScreenMultiLock.Unlock();
        stage.Tap("greenBtn");
        stage.Until(answer);
        stage.Frames();
        Assert.False(ScreenLock.IsLock || ScreenMultiLock.IsLock || IsCovered);
    }

    [Fact]
    public void NothingKeepsThePlayerForLong()
    {
        var stage = new Stage();
        ScreenLock.Lock(true);
        stage.Seconds(19);
        Assert.True(ScreenLock.IsLock && IsCovered);
        stage.Seconds(2);
        Assert.False(ScreenLock.IsLock || IsCovered);
    }
}
