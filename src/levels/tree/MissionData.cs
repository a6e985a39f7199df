using ProtoBuf;

namespace Zephra;

/// <summary>All daily missions. A mission's position in the list decides which blocks count for it.</summary>
[ProtoContract]
public sealed class MissionData
{
    [ProtoMember(1)] public List<MissionInfo> missions = [];
}
