namespace Zephra;

public enum ResolveDuplicateLoginResult { SelectClient, SelectServer, Error }

/// <summary>Finds out which of two accounts the player goes on with: this computer's, or the one to which his sign-in leads.</summary>
public interface IDuplicateLoginResolver
{
    /// <summary>Of several resolvers, the one with the lowest number is used.</summary>
    int executeOrder { get; }

    bool IsReadyToResolve { get; }

    Task<ResolveDuplicateLoginResult> Execute(string clientUserId, string clientSessionKey, string serverUserId, string serverSessionKey);

    /// <summary>
    /// Called after the choice. All values that the method writes before its first await are saved together with the change of accounts.
    /// </summary>
    Task<bool> ProcessAfterResolve(ResolveDuplicateLoginResult result);
}
