using ProtoBuf;

namespace Zephra;

/// <summary>What a day can ask of the player. The position says which blocks count.</summary>
[ProtoContract]
public sealed class MissionData
{
    [ProtoMember(1)] public List<MissionInfo> missions = [];
}
