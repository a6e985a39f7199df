using System.Buffers.Binary;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Zephra.Engine;

/// <summary>
/// The file format of a preference store: a checksum of all that follows, the number of values, then the key, type and value of each.
/// </summary>
sealed class PreferenceFormat
{
    enum Kind : byte { Int, Float, Text }

    /// <summary>The buffer for packed values. It's reused, as a new one twice a second would be too much garbage.</summary>
    readonly MemoryStream packed = new();

    /// <summary>Writes all values into a buffer, which is valid until the next call.</summary>
    public ReadOnlySpan<byte> Pack(KeyValuePair<string, object>[] values)
    {
        packed.SetLength(0);
        var writer = new BinaryWriter(packed);
        writer.Write(0u);
        writer.Write(values.Length);
        foreach (var (key, value) in values)
        {
            writer.Write(key);
            switch (value)
            {
                case int number:
                    writer.Write((byte)Kind.Int);
                    writer.Write(number);
                    break;
                case float number:
                    writer.Write((byte)Kind.Float);
                    writer.Write(number);
                    break;
                case string text:
                    writer.Write((byte)Kind.Text);
                    writer.Write(text);
                    break;
            }
        }
        var file = packed.GetBuffer().AsSpan(0, (int)packed.Length);
        BinaryPrimitives.WriteUInt32LittleEndian(file, Checksum(file[sizeof(uint)..]));
        return file;
    }

    public static void Unpack(byte[] file, Dictionary<string, object> values)
    {
        if (file.Length < sizeof(uint) || BinaryPrimitives.ReadUInt32LittleEndian(file) != Checksum(file.AsSpan(sizeof(uint))))
            throw new InvalidDataException("The checksum doesn't match the content");
        var reader = new BinaryReader(new MemoryStream(file, sizeof(uint), file.Length - sizeof(uint)));
        int count = reader.ReadInt32();
        values.EnsureCapacity(count);
        for (int i = 0; i < count; i++)
        {
            string key = reader.ReadString();
            values[key] = (Kind)reader.ReadByte() switch
            {
                Kind.Int => reader.ReadInt32(),
                Kind.Float => reader.ReadSingle(),
                _ => reader.ReadString(),
            };
        }
    }

    static uint Checksum(ReadOnlySpan<byte> content)
    {
        uint sum = ~0u;
        var words = MemoryMarshal.Cast<byte, ulong>(content);
        foreach (ulong word in words) sum = BitOperations.Crc32C(sum, word);
        foreach (byte rest in content[(words.Length * sizeof(ulong))..]) sum = BitOperations.Crc32C(sum, rest);
        return sum;
    }
}
