using ProtoBuf;

namespace Zephra;

/// A ball to play with: earned with stars, bought, or given by an event.
[ProtoContract]
public sealed class StarQuestInfo : ContextHolder<StarQuestInfo.Record>
{
    public sealed class Record
    {
        public bool isGet;
    }

    [ProtoMember(100)] public override string key { get; set; } = "";
    [ProtoMember(1)] public string spriteName = "";
    [ProtoMember(4)] public string ballName = "";

    /// The picture of the ball up close.
    public string Picture => spriteName.Replace("obj", "img");

    /// Stars that unlock it, coins that buy it, or the event that gives it.
    [ProtoMember(2)] public int starCount;
    [ProtoMember(3)] public int cost;
    [ProtoMember(5)] public string eventReward = "";

    /// The place in the list that the player sees.
    [ProtoMember(6)] public int order;

    /// What flies when it breaks a block.
    [ProtoMember(7)] public string particleName = "";
    [ProtoMember(8)] public int ballSize;
}
