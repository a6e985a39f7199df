using ProtoBuf;

namespace Zephra;

/// <summary>The names of the level packs.</summary>
[ProtoContract]
public sealed class PackNameData
{
    [ProtoMember(1)] public List<string> names = [];
}
