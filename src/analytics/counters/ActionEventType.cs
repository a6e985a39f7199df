namespace Zephra;

/// <summary>
/// How long after the installation a count sends events: a day, 7 or 10 days, or always. A daily one begins anew each day.
/// </summary>
public enum ActionEventType { INST, DAILY, D7, D10, LT }
