/*
 * SendInventoryLog and SendBuyLog fill in the amounts and pass them to SendLog, which writes one
 * "Coffrey" entry; entries sent through the same instance share its id, so a transaction needs one
 * instance for all its steps.
 */
using QarthModule.CommonLog;

namespace Zephra;

/// <summary>Logs changes of several items as one transaction.</summary>
public sealed class CoffreyTransactionLogger
{
    readonly string transactionId = $"{Guid.NewGuid()}";

    /// <summary>
    /// The last argument is what the wallet holds at the moment of the call.
    /// </summary>
    public void SendInventoryLog(CoffreyStatus status, string where, string itemId, int count) =>
        SendLog(status, where, itemId, count, CoffreyLogger.GetTotalPrice(itemId, count), Wallet.GetItemCount(itemId));

    public void SendBuyLog(string where, string shopItemId, float price) => SendLog(CoffreyStatus.BUY, where, shopItemId, 1, price, 0);

    /// <summary>
    /// EARN_AD is logged as "Earn_ad", and a negative total as 0.
    /// </summary>
    public void SendLog(CoffreyStatus status, string where, string itemId, int count, float totalPrice, int totalCount) =>
        LogHelper.Log("Coffrey", transactionId, $"{status}"[..1] + $"{status}"[1..].ToLowerInvariant(), where.ToLowerInvariant(),
            CoffreyStage.StageName, CoffreyLogger.inventoryAliases.GetValueOrDefault(itemId, itemId), count,
            $"{totalPrice:F2}", Math.Max(0, totalCount),
            status is CoffreyStatus.EARN_IAP or CoffreyStatus.BUY ? CoffreyLogger.PurchasingCount : 0);
}
