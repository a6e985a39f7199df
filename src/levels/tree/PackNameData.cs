using ProtoBuf;

namespace Zephra;

/// <summary>The packs' names, for data trees that have them.</summary>
[ProtoContract]
public sealed class PackNameData
{
    [ProtoMember(1)] public List<string> names = [];
}
