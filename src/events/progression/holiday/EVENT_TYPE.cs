namespace Zephra;

/// <summary>The numbers are stored.</summary>
public enum EVENT_TYPE { NONE = -1, VALENTINE, EASTER, MOTHERSDAY, FIREWORKS, SUMMER, HALLOWEEN, THANKSGIVINGDAY, CHRISTMAS }
