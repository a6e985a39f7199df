namespace Zephra;

/// <summary>
/// Which thresholds are logged when a counter passes several at once: all, only the highest one, or only one that it hits exactly.
/// </summary>
public enum ThresholdRule { Interpolated, Fit, Exact }
