namespace Zephra;

/// The shop. It isn't open yet, and says so. Who couldn't pay for something is told that first.
public sealed class StorePopup : NoticePopup
{
    public override void OnWillEnter(object? param)
    {
        Message.Say(param is "coin" or How.LACK_OF_COIN
            ? "You don't have enough <sprite=0>.\nThe shop isn't open yet."
            : "The shop isn't open yet.");
        base.OnWillEnter(param);
    }
}
