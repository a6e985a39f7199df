/*
 * Posts gifts to the services as the studio would, then has the game load and receive them through
 * CustomYulfenHelper. Faults, kills and restarts come in between, to show that a gift neither gets
 * lost nor counts twice. The level test needs no services: it applies an ItemInfo directly.
 */
using Choice = Zephra.ResolveDataConflictResult;

namespace Zephra.Backends.Tests;

/// <summary>Gifts that the studio sends to a player.</summary>
public sealed class InboxTests : TwoComputers
{
    [Fact]
    public void Gifts_for_an_account_come_with_the_sign_in()
    {
        CustomYulfenHelper.Register();
        SignIn();
        KaironHelper.SocialLogout();
        // This load comes before the gift is sent, so the item awaited below must arrive through
        // the second sign-in.
        Stage.Until(CustomYulfenHelper.Load());
        Post("/gifts/send", new { KaironHelper.UserId, type = "inventory", itemId = "hammer", itemCount = 3 });
        SignIn();
        Stage.Until(() => CustomYulfenHelper.ItemInfosList?.Length == 1);
        Use(Second);
        Play(2, Second);
        Daily7RewardManager.IsResting = true; // else the daily gift would come first
        Start();
        answer = Choice.SelectServer;
        Tap("btnSetting", "btnSave", "btnGoogle", "btnOk", "btnClose");
        Stage.Until(() => PopupManager.CurrentPopup is ReceiveItemsPopup);
    }

    [Theory]
    [InlineData(Fault.Cut)]
    [InlineData(Fault.Lost)]
    public void A_gift_is_received_once(Fault fault)
    {
        Post("/gifts/send", new { KaironHelper.UserId, type = "inventory", itemId = "hammer", itemCount = 3 });
        // A gift for another player, which must not add its 5 to the 3 expected below.
        Post("/gifts/send", new { userId = "somebody else", type = "inventory", itemId = "hammer", itemCount = 5 });
        int hammers = Wallet.GetItemCount("hammer");
        for (int start = 0; start < 3; start++)
        {
            Stage.Until(CustomYulfenHelper.Load());
            // Set only after the inbox has loaded, so the fault hits the receiving. The two later
            // starts run without one and must add nothing.
            Backend.Faults[""] = start == 0 ? fault : Fault.None;
            if (CustomYulfenHelper.HasItems)
            {
                var receiving = CustomYulfenHelper.ShowDefaultReceiveItemsPopup();
                Stage.Seconds(1);
                Stage.Tap("btnReceive");
                Stage.Until(receiving);
            }
            Settle();
            Preferences.Flush();
            Kill();
            Backend.Faults.Mend();
            StartWithoutPages();
            Assert.Equal(hammers + 3, Wallet.GetItemCount("hammer"));
        }
        Stage.Until(CustomYulfenHelper.Load());
        // Of the two gifts sent, only the other player's is left.
        Stage.Until(() => CountRecords("gift") == 1);
    }

    /// <summary>The studio can also lower a player's level, to correct wrong progress.</summary>
    [Theory]
    [InlineData(4, 4, 9)]
    [InlineData(11, 11, 30)]
    [InlineData(1, 1, 0)]
    [InlineData(1000, 21, 40)]
    public void The_studio_can_set_a_players_level(int sent, int level, int stars)
    {
        // A lower level leaves three stars for each level before it: 4 gives (4 - 1) * 3 = 9.
        // Sending 1000 raises nothing: the player stays at 21 with 40 stars.
        Play(21, First);
        new ItemInfo("1", "inventory", "levelcontrol", "", sent).Find("")?.Invoke();
        Assert.Equal((level, stars), (Game.Level, Game.Stars));
    }
}
