/*
 * Borrows levels, looks and block life from the played mode. Whatever isn't forwarded keeps
 * GameMode's default, so IsContentMode stays false even when main levels are played.
 */
namespace Zephra;

/// <summary>The base of modes that play another mode's levels without counting or logging anything.</summary>
public abstract class RehearsalMode(string name, GameMode played) : GameMode(name)
{
    /// <summary>
    /// Makes OnGameResult branch off before it records a clear or offers a revival.
    /// </summary>
    public override bool IsForReal => false;
    public override bool HasReadyPopup => false;

    public override PackData? Pack => played.Pack;
    public override float LifeFactor => played.LifeFactor;
    public override string StagePath => Name;

    public override Phrase GetCaption(LevelData level) => played.GetCaption(level);
    public override LevelLook? GetLook(LevelType type) => played.GetLook(type);
    public override Sky GetSky(LevelType type) => played.GetSky(type);
    public override string? GetWarning(LevelType type) => played.GetWarning(type);
}
