/*
 * Answers each check of the inherited loop from the flag in SystemNetwork, so a check sends
 * nothing and completes at once.
 */
namespace Zephra;

/// <summary>Checks whether this computer has a network.</summary>
public sealed class EngineDefaultCheckRoutine(byte maxTryCount, float tryInterval, float reachableInterval, Action<bool> callback)
    : CheckRoutine(maxTryCount, tryInterval, reachableInterval, callback)
{
    protected override Task<bool> Check(CancellationToken cancel) => Task.FromResult(SystemNetwork.IsAvailable);
}
