namespace Zephra;

/// <summary>The player's answer to which game he goes on with: that of this computer or that of the server.</summary>
public enum ResolveDataConflictResult { None, SelectClient, SelectServer, Error }

/// <summary>Finds out which of two different games the player keeps.</summary>
public interface IDataConflictResolver
{
    /// <summary>He can be asked now.</summary>
    bool IsReadyToResolve { get; }

    Task<ResolveDataConflictResult> Execute(string clientLastUpdatedAt, SavedGame clientData, string serverLastUpdatedAt,
        SavedGame serverData);
}
