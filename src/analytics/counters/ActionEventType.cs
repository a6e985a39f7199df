namespace Zephra;

/// <summary>
/// How long after the installation a counter is logged: for a day, for 7 or 10 days, or always. A DAILY one starts from zero each day.
/// </summary>
public enum ActionEventType { INST, DAILY, D7, D10, LT }
