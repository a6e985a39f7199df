namespace QarthPlatform.Trovan.Kit;

/// <summary>What the player has done on a team's popup.</summary>
public enum JOIN_TYPE { NONE, PENDING, JOIN }
