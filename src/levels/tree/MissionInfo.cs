using ProtoBuf;

namespace Zephra;

[ProtoContract]
public sealed class MissionInfo
{
    [ProtoMember(1)] public string category = "";

    /// With {0} for the count.
    [ProtoMember(2)] public string desc = "";

    /// One of them is drawn.
    [ProtoMember(3)] public int[] count = [];

    /// The first says from which level on the mission is drawn.
    [ProtoMember(4)] public int[] startlevel = [];
}
