using ProtoBuf;

namespace Zephra;

/// Names of packs, for trees that carry them.
[ProtoContract]
public sealed class PackNameData
{
    [ProtoMember(1)] public List<string> names = [];
}
