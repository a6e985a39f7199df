using ProtoBuf;

namespace Zephra;

/// <summary>What a day can ask of the player. A mission's place in the list says which blocks count for it.</summary>
[ProtoContract]
public sealed class MissionData
{
    [ProtoMember(1)] public List<MissionInfo> missions = [];
}
