namespace QarthPlatform.Trovan;

/// <summary>The last two are only sent by the service, and only say that something has changed.</summary>
public enum ChatType { None, Normal, System, HeartRequest, JoinRequest, Kicked, Event }
