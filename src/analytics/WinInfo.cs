namespace Zephra;

/// How a play ends.
public enum WinInfo { CANCEL = -1, FAIL, WIN }
