namespace Zephra;

/// <summary>The yearly events. Their numbers are saved, so they must not change.</summary>
public enum EVENT_TYPE { NONE = -1, VALENTINE, EASTER, MOTHERSDAY, FIREWORKS, SUMMER, HALLOWEEN, THANKSGIVINGDAY, CHRISTMAS }
