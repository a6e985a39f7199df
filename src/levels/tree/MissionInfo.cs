using ProtoBuf;

namespace Zephra;

[ProtoContract]
public sealed class MissionInfo
{
    [ProtoMember(1)] public string category = "";

    /// <summary>With {0} for the count.</summary>
    [ProtoMember(2)] public string desc = "";

    /// <summary>One of them is drawn.</summary>
    [ProtoMember(3)] public int[] count = [];

    /// <summary>The first says from which level on the mission is drawn.</summary>
    [ProtoMember(4)] public int[] startlevel = [];
}
