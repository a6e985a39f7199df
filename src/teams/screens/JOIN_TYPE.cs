namespace QarthPlatform.Trovan.Kit;

/// <summary>The result of a team's popup: whether the player has joined the team, or asked to join it.</summary>
public enum JOIN_TYPE { NONE, PENDING, JOIN }
