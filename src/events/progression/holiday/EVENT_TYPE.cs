namespace Zephra;

/// <summary>The holidays. Their names and numbers are saved, so neither may change.</summary>
public enum EVENT_TYPE { NONE = -1, VALENTINE, EASTER, MOTHERSDAY, FIREWORKS, SUMMER, HALLOWEEN, THANKSGIVINGDAY, CHRISTMAS }
