namespace Zephra;

/// <summary>
/// The player's choice. None if the player has closed the question, or if the other save can't be read: they're signed out then. Error if
/// there was no answer: they stay signed in.
/// </summary>
public enum ResolveDuplicateLoginResult { SelectClient, SelectServer, Error, None }

/// <summary>Finds out which of two accounts the player goes on with: this computer's, or the one to which the sign-in leads.</summary>
public interface IDuplicateLoginResolver
{
    /// <summary>Of several resolvers, the one with the lowest number is used.</summary>
    int executeOrder { get; }

    bool IsReadyToResolve { get; }

    Task<ResolveDuplicateLoginResult> Execute(string clientUserId, string clientSessionKey, string serverUserId, string serverSessionKey);

    /// <summary>
    /// Called after the choice. Preferences that the method writes before its first await are saved together with the change of accounts.
    /// </summary>
    Task<bool> ProcessAfterResolve(ResolveDuplicateLoginResult result);
}
