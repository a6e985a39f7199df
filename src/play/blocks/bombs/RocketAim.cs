namespace Zephra;

/// <summary>Whether the rockets of a firecracker aim at a type of block.</summary>
public enum RocketAim
{
    Always,
    /// <summary>Only if there are few other targets.</summary>
    AtNeed,
    Never,
}
