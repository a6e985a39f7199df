using ProtoBuf;

namespace Data;

/// <summary>
/// The data tree: everything that doesn't change while the game runs, and the records of what the player has done with it.
/// </summary>
[ProtoContract]
public sealed class Root
{
    [ProtoMember(1)] public GameData gameData = new();
    [ProtoMember(2)] public PackData pack = new();
    [ProtoMember(3)] public StarQuestData starQuest = new();
    [ProtoMember(4)] public MissionData mission = new();
    [ProtoMember(5)] public PackData valentine = new();
    [ProtoMember(6)] public PackData easter = new();
    [ProtoMember(7)] public PackData mothersday = new();
    [ProtoMember(8)] public PackData summer = new();
    [ProtoMember(9)] public PackData halloween = new();
    [ProtoMember(10)] public PackData thanksgivingday = new();
    [ProtoMember(11)] public PackData christmas = new();
    [ProtoMember(12)] public PackData extreme = new();
    [ProtoMember(13)] public PackData fireworks = new();

    /// <summary>The main level that the player plays next, from 0. After the last level it stays at that one.</summary>
    public int PlayersLevelIndex => Math.Min(gameData.record.currentLevelIndex, pack.levelRecords.Count - 1);
    public LevelData PlayersLevel => pack[PlayersLevelIndex];

    /// <summary>Whether the player has cleared all main levels. Becomes false again when an update brings more.</summary>
    public bool HasClearedAll => gameData.record.currentLevelIndex >= pack.levelRecords.Count;

    /// <summary>Gives the player the chosen ball back, after a level in which another one was tried.</summary>
    public void ResetTrialBall()
    {
        var record = gameData.record;
        record.trialBallName = "";
        record.ballParticleName = starQuest.FindBallBySpriteName(record.currentBallName)?.particleName ?? "";
        gameData.SaveContext();
    }
}
