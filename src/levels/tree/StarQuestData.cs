using ProtoBuf;

namespace Zephra;

/// The balls to play with. Saved games know them by their position: new ones are added at the end.
[ProtoContract]
public sealed class StarQuestData
{
    [ProtoMember(1)] public List<StarQuestInfo> quests = [];

    public StarQuestInfo? FindBallBySpriteName(string name) => quests.Find(ball => ball.spriteName == name);
    public StarQuestInfo? FindBallByName(string name) => quests.Find(ball => ball.ballName == name);

    public bool IsClearAllQuest() => quests.TrueForAll(ball => ball.record.isGet);
    public bool HasAllRubyBall() => quests.TrueForAll(ball => ball.cost < 1 || ball.record.isGet);
}
