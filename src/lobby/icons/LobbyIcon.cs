namespace Zephra;

public enum IconSide { Left, Right }

/// <summary>
/// A line of the lobby's table of icons. The smaller the priority, the higher it stands; 0 has a place of its own below the first one.
/// </summary>
public sealed record LobbyIcon(IconSide Side, int Priority, string Name, Func<BaseIcon> Build);
