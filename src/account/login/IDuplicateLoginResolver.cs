namespace Zephra;

public enum ResolveDuplicateLoginResult { SelectClient, SelectServer, Error }

/// <summary>Finds out with which of two accounts the player goes on: this computer's, or the one that his sign-in leads to.</summary>
public interface IDuplicateLoginResolver
{
    /// <summary>The lowest one resolves.</summary>
    int executeOrder { get; }

    bool IsReadyToResolve { get; }

    Task<ResolveDuplicateLoginResult> Execute(string clientUserId, string clientSessionKey, string serverUserId, string serverSessionKey);

    /// <summary>What this writes before its first wait is saved together with the change of accounts.</summary>
    Task<bool> ProcessAfterResolve(ResolveDuplicateLoginResult result);
}
