namespace Zephra;

/// <summary>What the leaderboards have to know about the player.</summary>
public interface IExternalFunctionsDelegate
{
    string MyTeamId { get; }
    string MyName { get; }
    string MyCountry { get; }
}
