/*
 * Copies the owned balls, the chosen ball and its particle from the game's data into a save
 * record, and writes such a record back.
 */
namespace Zephra;

sealed class UserBallSkinDataConverter() : DataConverterBase<UserBallSkinData>(UserBallSkinData.Name)
{
    public override UserBallSkinData LoadFromClient()
    {
        var record = Root.Data.gameData.record;
        return new()
        {
            ballSkinIndex = [.. BallSkins.Owned], currentBallName = record.currentBallName, ballParticleName = record.ballParticleName,
        };
    }

    protected override void SaveToClient(UserBallSkinData data)
    {
        var owned = data.ballSkinIndex?.ToHashSet() ?? [];
        foreach (var (i, ball) in Root.Data.starQuest.quests.Index())
        {
            // Only balls whose state differs are saved. If the record lists 0 and 2, an owned ball
            // 1 is taken away; a null list takes away all.
            if (ball.record.isGet == owned.Contains(i)) continue;
            ball.record.isGet = owned.Contains(i);
            ball.SaveContext();
        }
        var record = Root.Data.gameData.record;
        if (!string.IsNullOrEmpty(data.currentBallName))
        {
            record.currentBallName = data.currentBallName;
            record.ballParticleName = data.ballParticleName;
        }
        Root.Data.gameData.SaveContext();
    }
}
