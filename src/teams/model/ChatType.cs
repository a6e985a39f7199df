namespace QarthPlatform.Trovan;

/// <summary>The types of messages. The last two aren't shown: they only say that something in the team has changed.</summary>
public enum ChatType { None, Normal, System, HeartRequest, JoinRequest, Kicked, Event }
