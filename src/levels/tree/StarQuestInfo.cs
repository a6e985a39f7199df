using ProtoBuf;

namespace Zephra;

/// <summary>A ball that the player earns with stars, buys, or gets in an event.</summary>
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

    /// <summary>The large picture of the ball.</summary>
    public string Picture => spriteName.Replace("obj", "img");

    /// <summary>The number of stars that the ball needs; 0 if it isn't earned with stars.</summary>
    [ProtoMember(2)] public int starCount;

    /// <summary>The price in rubies; 0 if the ball isn't sold.</summary>
    [ProtoMember(3)] public int cost;

    /// <summary>The event that gives the ball, such as "easter"; empty if none does.</summary>
    [ProtoMember(5)] public string eventReward = "";

    /// <summary>The position in the player's list of balls.</summary>
    [ProtoMember(6)] public int order;

    /// <summary>The particles that fly when this ball breaks a block.</summary>
    [ProtoMember(7)] public string particleName = "";
    [ProtoMember(8)] public int ballSize;
}
