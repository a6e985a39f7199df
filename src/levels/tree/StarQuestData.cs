using ProtoBuf;

namespace Zephra;

/// <summary>All balls that can be chosen. Saves refer to them by position, so new ones are added at the end.</summary>
[ProtoContract]
public sealed class StarQuestData
{
    [ProtoMember(1)] public List<StarQuestInfo> quests = [];

    /// <summary>The pictures of all balls, in the order in which the player sees them.</summary>
    public IEnumerable<string> Pictures => quests.OrderBy(ball => ball.order).Select(ball => ball.Picture);

    public StarQuestInfo? FindBallBySpriteName(string name) => quests.Find(ball => ball.spriteName == name);
    public StarQuestInfo? FindBallByName(string name) => quests.Find(ball => ball.ballName == name);

    public bool IsClearAllQuest() => quests.TrueForAll(ball => ball.record.isGet);
    public void UnlockAll()
    {
        foreach (var ball in quests.Where(ball => !ball.record.isGet))
        {
            ball.record.isGet = true;
            ball.SaveContext();
        }
    }

    public bool HasAllRubyBall() => quests.TrueForAll(ball => ball.cost < 1 || ball.record.isGet);
}
