namespace Zephra;

/// <summary>Whether the rockets of a firecracker fly at a kind of block.</summary>
public enum RocketAim
{
    Always,
    /// <summary>Only where little else is left.</summary>
    AtNeed,
    Never,
}
