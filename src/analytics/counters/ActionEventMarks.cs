namespace Zephra;

/// <summary>
/// Which of its marks a count reports that passes several at once: all of them, the highest one, or only one that it hits.
/// </summary>
public enum ActionEventMarks { Interpolated, Fit, Exact }
