namespace Zephra;

/// <summary>
/// The time after the installation during which a counter is logged: usually one day for INST, 7 or 10 days for D7 and D10, always for LT
/// and DAILY. A DAILY counter starts from zero each day.
/// </summary>
public enum ActionEventType { INST, DAILY, D7, D10, LT }
