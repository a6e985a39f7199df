namespace Zephra;

/// <summary>The facts about the player that the leaderboards need.</summary>
public interface IExternalFunctionsDelegate
{
    string MyTeamId { get; }
    string MyName { get; }
    string MyCountry { get; }
}
