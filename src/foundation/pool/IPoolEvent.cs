/*
 * What a pool tells its listeners about its instances, which are known here only by item name.
 */
namespace Zephra;

public enum InstantiateReason { GetItem, WarmUp }

public interface IPoolEvent : ISubjectEvent
{
    void OnInstantiate(string itemName, InstantiateReason reason);
    void OnGetItem(string itemName);
    void OnAbandon(string itemName);
    void OnClearPool();
}
