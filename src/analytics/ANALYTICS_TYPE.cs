namespace Zephra;

/// <summary>The services that an event is sent to.</summary>
[Flags]
public enum ANALYTICS_TYPE { NONE = 0, SKELD = 1, FACEBOOK = 2, FIREBASE = 4, APPSFLYER = 8, ALL = 15 }
