namespace Zephra;

/// <summary>Whether the rockets of a firecracker aim at a type of block.</summary>
public enum RocketAim
{
    Always,
    /// <summary>Only if little else is left.</summary>
    AtNeed,
    Never,
}
