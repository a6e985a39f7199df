namespace QarthPlatform.Trovan;

/// The last two come only from the service, and only say that something has changed.
public enum ChatType { None, Normal, System, HeartRequest, JoinRequest, Kicked, Event }
