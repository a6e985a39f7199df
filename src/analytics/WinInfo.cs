namespace Zephra;

/// <summary>How a level ended.</summary>
public enum WinInfo { CANCEL = -1, FAIL, WIN }
