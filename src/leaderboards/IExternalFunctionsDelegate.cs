namespace Zephra;

/// <summary>What the boards ask a game of its player.</summary>
public interface IExternalFunctionsDelegate
{
    string MyTeamId { get; }
    string MyName { get; }
    string MyCountry { get; }
}
