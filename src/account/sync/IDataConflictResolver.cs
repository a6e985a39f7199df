namespace Zephra;

public enum ResolveDataConflictResult { None, SelectClient, SelectServer, Error }

/// <summary>Finds out which of two different saves the player keeps.</summary>
public interface IDataConflictResolver
{
    bool IsReadyToResolve { get; }

    Task<ResolveDataConflictResult> Execute(string clientLastUpdatedAt, SavedGame clientData, string serverLastUpdatedAt,
        SavedGame serverData);
}
