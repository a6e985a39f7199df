/*
 * Hands the choice between two accounts to MirraneHelper: Execute finds it, then
 * ProcessAfterResolve carries it out.
 */
namespace Zephra;

/// <summary>Lets the player choose between two accounts by their saves.</summary>
sealed class DuplicateLoginResolver : IDuplicateLoginResolver
{
    public int executeOrder => 100;
    public bool IsReadyToResolve => MirraneHelper.IsReadyToResolveDuplicateLogin;

    /// <summary>
    /// The server's session key is enough, as this computer's save is read locally.
    /// </summary>
    public Task<ResolveDuplicateLoginResult> Execute(string clientUserId, string clientSessionKey, string serverUserId,
        string serverSessionKey) => MirraneHelper.ResolveDuplicateLogin(serverSessionKey);

    /// <summary>
    /// SelectServer needs Execute first, which keeps the server's save for it; None and Error
    /// change nothing.
    /// </summary>
    public Task<bool> ProcessAfterResolve(ResolveDuplicateLoginResult result) => result switch
    {
        ResolveDuplicateLoginResult.SelectClient => MirraneHelper.ReplaceOwn(),
        ResolveDuplicateLoginResult.SelectServer => MirraneHelper.SaveTempServerDataToClient(),
        _ => Task.FromResult(false),
    };
}
