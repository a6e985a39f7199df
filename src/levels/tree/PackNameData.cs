using ProtoBuf;

namespace Zephra;

/// <summary>Names of packs, for trees that carry them.</summary>
[ProtoContract]
public sealed class PackNameData
{
    [ProtoMember(1)] public List<string> names = [];
}
