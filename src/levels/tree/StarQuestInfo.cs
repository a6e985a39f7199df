using ProtoBuf;

namespace Zephra;

/// <summary>A ball to play with: earned with stars, bought, or given by an event.</summary>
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

    /// <summary>The picture of the ball up close.</summary>
    public string Picture => spriteName.Replace("obj", "img");

    /// <summary>Stars that unlock it, coins that buy it, or the event that gives it.</summary>
    [ProtoMember(2)] public int starCount;
    [ProtoMember(3)] public int cost;
    [ProtoMember(5)] public string eventReward = "";

    /// <summary>The place in the list that the player sees.</summary>
    [ProtoMember(6)] public int order;

    /// <summary>What flies when it breaks a block.</summary>
    [ProtoMember(7)] public string particleName = "";
    [ProtoMember(8)] public int ballSize;
}
