using ProtoBuf;

namespace Zephra;

[ProtoContract]
public sealed class MissionInfo
{
    [ProtoMember(1)] public string category = "";

    /// <summary>The mission in words, with {0} in place of the target.</summary>
    [ProtoMember(2)] public string desc = "";

    /// <summary>The possible targets. One of them is chosen at random.</summary>
    [ProtoMember(3)] public int[] count = [];

    /// <summary>The first number is the level that the player has to reach before getting the mission.</summary>
    [ProtoMember(4)] public int[] startlevel = [];
}
