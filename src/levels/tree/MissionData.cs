using ProtoBuf;

namespace Zephra;

/// <summary>All daily missions. Pictures and saves refer to them by position, so new ones are added at the end.</summary>
[ProtoContract]
public sealed class MissionData
{
    [ProtoMember(1)] public List<MissionInfo> missions = [];
}
