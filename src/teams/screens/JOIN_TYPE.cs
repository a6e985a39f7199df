namespace QarthPlatform.Trovan.Kit;

/// <summary>How the player has left a team's card.</summary>
public enum JOIN_TYPE { NONE, PENDING, JOIN }
