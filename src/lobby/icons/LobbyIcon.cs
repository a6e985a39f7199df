namespace Zephra;

public enum IconSide { Left, Right }

/// <summary>
/// An entry in the lobby's table of icons. Icons with a smaller priority are higher up. An icon with the priority 0 has a fixed place below
/// the first one.
/// </summary>
public sealed record LobbyIcon(IconSide Side, int Priority, Func<BaseIcon> Build);
