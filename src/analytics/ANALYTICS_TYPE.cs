namespace Zephra;

/// Where an event goes.
[Flags]
public enum ANALYTICS_TYPE { NONE = 0, SKELD = 1, FACEBOOK = 2, FIREBASE = 4, APPSFLYER = 8, ALL = 15 }
