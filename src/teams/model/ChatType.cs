namespace QarthPlatform.Trovan;

/// <summary>The last two come only from the service, and only say that something has changed.</summary>
public enum ChatType { None, Normal, System, HeartRequest, JoinRequest, Kicked, Event }
