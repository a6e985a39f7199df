namespace QarthPlatform.Trovan.Kit;

/// How the player has left a team's card.
public enum JOIN_TYPE { NONE, PENDING, JOIN }
