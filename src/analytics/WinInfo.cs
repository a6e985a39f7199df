namespace Zephra;

/// <summary>How a play ends.</summary>
public enum WinInfo { CANCEL = -1, FAIL, WIN }
