namespace Zephra;

/// Which of its marks a count reports that passes several at once: all of them, the highest one, or only one that it hits.
public enum ActionEventMarks { Interpolated, Fit, Exact }
